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

    void Press() override; // not while a page still moves out
    void Choose() override;
    void Unchoose() override { isChosen = false; }

    void PointerClick(const PointerEvent&) override { Press(); }

    void Fields(FieldList& f) override;
};
