#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Fields.h"

#include <optional>
#include <string>
#include <vector>

// The accounts with which players sign in. Each provider has an id: "guest" (the phone itself), "fb", "gp",
// "gc" and "apple".
class ISignIn {
public:
    struct Account {
        std::string id = {};
        std::string token = {}; // by which the game's server knows that it is this player
        std::string name = {};
        std::string familyName = {}; // if the provider tells it apart
        std::string avatarUrl = {};
        std::vector<std::string> permissions = {}; // that the player has granted

        void Fields(FieldList& f) {
            f("id", id);
            f("token", token);
            f("name", name);
            f("familyName", familyName);
            f("avatarUrl", avatarUrl);
            f("permissions", permissions);
        }
    };
    struct Answer {
        std::optional<Account> account; // none if the player did not sign in
        std::string error = {};         // the provider's code for the reason
    };

    virtual ~ISignIn() = default;

    // Some providers have to wake up before they are asked for anything else.
    virtual AsyncResult<> Prepare(const std::string& provider) = 0;
    // Whether this phone has what the provider needs.
    virtual bool IsAvailable(const std::string& provider) const = 0;
    virtual AsyncResult<Answer> SignIn(const std::string& provider,
                                       const std::vector<std::string>& permissions) = 0;
    virtual void SignOut(const std::string& provider) = 0;
    // Who is signed in now.
    virtual std::optional<Account> Present(const std::string& provider) const = 0;

    // Asks for something else that the provider knows of the player, "/me?fields=location" for example. The
    // answer is JSON, and empty if it does not tell.
    virtual AsyncResult<std::string> Ask(const std::string& provider, const std::string& question) = 0;

    // What the provider calls the game.
    virtual std::string GameId(const std::string& provider) const = 0;
    // The player has come to the game, or back to it.
    virtual void ReportVisit(const std::string& provider) = 0;
    virtual void AllowTracking(const std::string& provider, bool isAllowed) = 0;
};
