#pragma once
#include "game/social/signin/SocialWrapperBase.h"

// Plays without a password: the server gives a new player an account, which this phone keeps. It also lets
// him in without a connection.
class GuestWrapper : public SocialWrapperBase {
public:
    struct Guest {
        std::string token = {}; // nobody else has a way to his account
        std::string name = {};
        std::string userId = {};
        std::string userKey = {};
    };

    static Guest Stored();
    static std::string StoredUser();
    static std::string GetStoredUserName();
    static void Store(const Guest& guest);
    static void ClearStoredUser();
    // Whether the account that this phone is signed in with is the guest's.
    static bool IsPresentUser();

    std::string_view NetworkId() const override { return "guest"; }
    bool IsAvailable() const override { return true; }

    // The callback is only for who is new.
    void Auth(const Callback<>& after) override;
    // Keeps the name by which the screen of the sign-in greets him.
    void SaveName();

private:
    void SignInAgain(const Guest& guest);
    void AskForProfile();
    void TakeStoredGuest(const WebResponse& reply);
    void BeRefused();
    void PlayOffline();

    void Register(const WebResponse& reply, const Callback<>& after);
    bool TakeGuest(const WebResponse& reply);

    Handle waiting; // for the server, which knows him already
};
