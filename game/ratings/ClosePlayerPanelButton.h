#pragma once
#include "game/ratings/ILeaderboard.h"
#include "game/ui/windows/ButtonBase.h"

// Closes what is told of a player among the leaders.
class ClosePlayerPanelButton : public ButtonBase {
public:
    void Click() override { Object().GetUp<ILeaderboard>()->HidePlayerPanel(); }
};
