/*
 * Signs a player in through a routine that first waits a frame, so the caller holds the result
 * before it is completed. Find settles errors and availability, and an account it yields may still
 * be replaced by the answer of ask. The final account is written to Secrets under a key for its
 * provider, where Present reads it and SignOut removes it.
 */
#include "engine/services/DesktopSignIn.h"

#include "engine/store/Secrets.h"

#include <algorithm>
#include <iterator>

namespace {

std::string KeyOf(const std::string& provider) {
    return "signedIn_" + provider;
}

}

AsyncResult<ISignIn::Answer> DesktopSignIn::SignIn(const std::string& provider,
                                                   const std::vector<std::string>& permissions) {
    const AsyncResult<Answer> result;
    Start(SignIn(provider, permissions, result));
    return result;
}

// Takes copies, since it runs on after the caller's strings may be gone.
Routine DesktopSignIn::SignIn(std::string provider, std::vector<std::string> permissions,
                              AsyncResult<Answer> result) {
    co_await NextFrame();
    Answer answer = Find(provider, permissions);
    if (answer.account && ask) answer = co_await ask(provider, permissions);
    // Written before the result completes, so whoever waits for it already finds the account
    // through Present.
    if (answer.account) Secrets::Write(KeyOf(provider), *answer.account);
    result.Complete(answer);
}

ISignIn::Answer DesktopSignIn::Find(const std::string& provider,
                                    const std::vector<std::string>& permissions) const {
    if (const auto error = errors.find(provider); error != errors.end()) return {std::nullopt, error->second};
    if (!IsAvailable(provider)) return {std::nullopt, "unavailable"};

    Account account{
        .id = provider + "-player", .token = provider + "-player-token", .name = "Desktop Player"};
    // A refused permission is left out of the account but does not make the sign-in fail.
    std::ranges::copy_if(permissions, std::back_inserter(account.permissions),
                         [this](const std::string& permission) { return !refused.contains(permission); });
    return {account};
}

void DesktopSignIn::SignOut(const std::string& provider) {
    Secrets::Remove(KeyOf(provider));
}

std::optional<ISignIn::Account> DesktopSignIn::Present(const std::string& provider) const {
    Account account;
    return Secrets::Read(KeyOf(provider), account) ? std::optional(account) : std::nullopt;
}
