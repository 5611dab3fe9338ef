#pragma once
#include "engine/input/Pointer.h"
#include "game/ui/windows/TabBehavior.h"

#include <cstdint>

class Toggle;

// A tab of the player's screen. The toggle beside it only shows which one is chosen.
class TabPlayerInfoBehavior : public TabBehavior, public IPointerClick {
public:
    enum class TabType : std::uint8_t { Profile, Friends, Leaderboard };

    TabType target = TabType::Profile;

    // Not while a page still moves out. Who wants to see his friends is asked to sign in to Facebook first.
    void Press() override;
    void Choose() override;
    void Unchoose() override { isChosen = false; }

    // Asks him, and then opens the tab.
    void AuthFacebook();

    void PointerClick(const PointerEvent&) override { Press(); }

    void Fields(FieldList& f) override;
};
