#pragma once
#include "game/menu/rooms/RoomBlockParameters.h"

// Enters the tournament of its block, if the player has the chips.
class TournamentDataButton : public RoomDataButton {
public:
    void Press() override;
};
