#pragma once
#include "game/ui/windows/SubPageBehavior.h"

#include <cstdint>

// A page of the player's screen: what there is to tell of him, or his portraits.
class PlayerScreenSubPageBehavior : public SubPageBehavior {
public:
    enum class SubPageType : std::uint8_t { PlayerScreen, Avatars };

    SubPageType pageType = SubPageType::PlayerScreen;

    void Prepare() override;

    void Fields(FieldList& f) override { f("pageType", pageType); }
};
