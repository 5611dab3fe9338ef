#pragma once
#include "engine/draw/Color.h"
#include "game/data/player/RatingType.h"
#include "game/ui/windows/ButtonBase.h"

class LeaderboardsWindowBehavior;
class Panel;
class Text;

// A tab of the leaders' window.
class HeaderButton : public ButtonBase {
public:
    void Click() override;
    // Its plate comes, or goes, as another leaderboard is chosen.
    void ShowChosen(RatingType chosen);

    void Fields(FieldList& f) override;

private:
    Ref<LeaderboardsWindowBehavior> leaderBoard;
    RatingType ratingType = RatingType::World;
    Ref<Panel> plate;
    Ref<Text> label;
    Color chosenInk;
    Color otherInk;
};
