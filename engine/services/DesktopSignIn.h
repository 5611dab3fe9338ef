#pragma once
#include "engine/services/DesktopService.h"
#include "engine/services/ISignIn.h"

#include <functional>
#include <map>
#include <set>

// Sign-in on a desktop, which has no accounts. Whoever can ask the player who he is does so; else the player
// of this desktop signs in at once. Who is signed in outlives the game.
class DesktopSignIn : public DesktopService, public ISignIn {
public:
    std::function<AsyncResult<Answer>(const std::string& provider,
                                      const std::vector<std::string>& permissions)>
        ask;

    std::set<std::string> available{"guest", "fb", "gp"};
    std::map<std::string, std::string> errors;    // by provider: its sign-ins fail with this code
    std::set<std::string> refused;                // permissions that the player does not grant
    std::map<std::string, std::string> knowledge; // by question, the same at each provider
    std::map<std::string, int> visits;
    std::map<std::string, bool> tracking;

    AsyncResult<> Prepare(const std::string&) override {
        return AnswerLater([] { return Nothing(); });
    }
    bool IsAvailable(const std::string& provider) const override { return available.contains(provider); }
    AsyncResult<Answer> SignIn(const std::string& provider,
                               const std::vector<std::string>& permissions) override;
    void SignOut(const std::string& provider) override;
    std::optional<Account> Present(const std::string& provider) const override;

    AsyncResult<std::string> Ask(const std::string&, const std::string& question) override {
        return AnswerLater([=, this] { return knowledge.contains(question) ? knowledge[question] : ""; });
    }
    std::string GameId(const std::string& provider) const override { return "desktop-" + provider; }
    void ReportVisit(const std::string& provider) override { ++visits[provider]; }
    void AllowTracking(const std::string& provider, bool isAllowed) override {
        tracking[provider] = isAllowed;
    }

private:
    Routine SignIn(std::string provider, std::vector<std::string> permissions, AsyncResult<Answer> result);
    Answer Find(const std::string& provider, const std::vector<std::string>& permissions) const;
};
