#pragma once
#include "game/social/SocialWrapperBase.h"

struct WebResponse;

// Plays without a name and a password: the server gives a new player an account, which this phone keeps.
class GuestWrapper : public SocialWrapperBase {
public:
    static std::string StoredUser();
    static void StoreUser(std::string_view user, std::string_view name);
    static void ClearStoredUser();

    std::string_view NetworkId() const override { return "guest"; }
    bool IsAvailable() const override { return true; }

    // The callback is only for who is new.
    void Auth(const Callback<>& after) override;

private:
    void Register(const WebResponse& reply, const Callback<>& after);
    void AskForProfile();
    bool TakeProfile(const WebResponse& reply);
};
