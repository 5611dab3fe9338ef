/*
 * Connects the OnSelect of a new element to Wear, so that pressing a ring sends it to the server.
 */
#pragma once
#include "game/profile/items/AllRings.h"
#include "game/profile/items/PlayerInfoRingsBlockElement.h"

// The rings on the player's screen.
class PlayerInfoRingsBlock : public AllRings<PlayerInfoRingsBlockElement> {
protected:
    void Connect(PlayerInfoRingsBlockElement& element) override {
        element.OnSelect.Add(this, &PlayerInfoRingsBlock::Wear);
    }
};
