#pragma once
#include "game/ratings/LeaderboardsWindowBehavior.h"
#include "game/ui/windows/ButtonBase.h"

// Closes what is told of a player among the leaders.
class ClosePlayerPanelButton : public ButtonBase {
public:
    void Click() override { leaderBoard->HidePlayerPanel(); }

    void Fields(FieldList& f) override {
        ButtonBase::Fields(f);
        f("leaderBoard", leaderBoard);
    }

private:
    Ref<LeaderboardsWindowBehavior> leaderBoard;
};
