#pragma once
#include "game/social/signin/SocialWrapperBase.h"

// Signs in with the player's Play Games account, through the app that the phone has for it.
class GPGWrapper : public SocialWrapperBase {
public:
    std::string_view NetworkId() const override { return "gp"; }
    bool IsAvailable() const override { return true; }
    void Auth(const Callback<>& after) override;

private:
    Routine SignIn(Callback<> after);
};
