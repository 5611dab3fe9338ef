#pragma once
#include "engine/services/ISignIn.h"
#include "game/social/SocialWrapperBase.h"

// Signs in with the player's account of the friends' network.
class FacebookWrapper : public SocialWrapperBase {
public:
    std::string_view NetworkId() const override { return "fb"; }
    bool IsAvailable() const override { return true; }
    void Auth(const Callback<>& after) override;
    void DeleteData() override;

private:
    Routine SignIn(Callback<> after);
};
