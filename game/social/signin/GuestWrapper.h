#pragma once
#include "game/social/signin/SocialWrapperBase.h"

// Plays without a password: the server gives a new player an account, which this phone keeps. It also lets
// him in without a connection.
class GuestWrapper : public SocialWrapperBase {
public:
    std::string_view NetworkId() const override { return "guest"; }
    bool IsAvailable() const override { return true; }

    // The callback is only for who is new.
    void Auth(const Callback<>& after) override;
    void DeleteData() override;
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
