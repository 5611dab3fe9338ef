#pragma once
#include "game/social/signin/SocialWrapperBase.h"

// Signs in with the player's account at the Game Center, which no phone offers to this game so far.
class GameCenterWrapper : public SocialWrapperBase {
public:
    std::string_view NetworkId() const override { return "gc"; }
    void Auth(const Callback<>& after) override;

private:
    Routine SignIn(Callback<> after);
};
