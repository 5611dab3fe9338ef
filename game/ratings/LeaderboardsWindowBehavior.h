#pragma once
#include "game/data/player/RatingType.h"
#include "game/menu/PanelWindow.h"
#include "game/ratings/ILeaderboard.h"

class HeaderButton;
class PlayerPanel;
class RatingsScreenPage;
class TimerText;

// The leaders: those of today, until the clock runs out, and those of all time. A tap on somebody tells more
// of him.
class LeaderboardsWindowBehavior : public PanelWindow, public ILeaderboard {
public:
    ::WindowType WindowType() const override { return ::WindowType::Leaderboards; }

    void ShowWindow() override;
    void HideWindow() override;
    bool StepBack() override;

    // With today's leaders if there are any.
    void Initialize();
    void ChangePanel(RatingType type);

    void ShowPlayerPanel(const RatingScreenDataElement& row) override;
    void HidePlayerPanel() override;

    void Fields(FieldList& f) override;

protected:
    void Started() override;

private:
    bool HasDaily() const;
    void ShowNewDay();

    Ref<RatingsScreenPage> objectsHolder;
    Ref<PlayerPanel> playerPanel;
    Ref<TimerText> timer;
    Ref<HeaderButton> DailyButton;
    Ref<HeaderButton> AllTimeButton;
};
