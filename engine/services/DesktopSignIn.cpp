#include "engine/services/DesktopSignIn.h"

#include <algorithm>
#include <iterator>

AsyncResult<ISignIn::Answer> DesktopSignIn::SignIn(const std::string& provider,
                                                   const std::vector<std::string>& permissions) {
    return AnswerLater([=, this] { return Find(provider, permissions); });
}

ISignIn::Answer DesktopSignIn::Find(const std::string& provider,
                                    const std::vector<std::string>& permissions) {
    if (const auto error = errors.find(provider); error != errors.end()) return {std::nullopt, error->second};
    if (!IsAvailable(provider)) return {std::nullopt, "unavailable"};

    Account account{
        .id = provider + "-player", .token = provider + "-player-token", .name = "Desktop Player"};
    std::ranges::copy_if(permissions, std::back_inserter(account.permissions),
                         [this](const std::string& permission) { return !refused.contains(permission); });
    return {accounts[provider] = account};
}

std::optional<ISignIn::Account> DesktopSignIn::Present(const std::string& provider) const {
    const auto found = accounts.find(provider);
    return found == accounts.end() ? std::nullopt : std::optional(found->second);
}
