#pragma once
#include "game/menu/PanelWindow.h"
#include "game/profile/RatingType.h"

class HeaderButton;
class PlayerPanel;
class RatingsScreenPage;
class TimerText;
struct RatingScreenDataElement;

// The leaders: those of today, until the clock runs out, and those of all time. A tap on somebody tells more
// of him.
class LeaderboardsWindowBehavior : public PanelWindow {
public:
    ::WindowType WindowType() const override { return ::WindowType::Leaderboards; }

    void ShowWindow() override;
    void HideWindow() override;

    // With today's leaders if there are any.
    void Initialize();
    void ChangePanel(RatingType type);

    void ShowPlayerPanel(const RatingScreenDataElement& row);
    void HidePlayerPanel();

    void Fields(FieldList& f) override;

private:
    bool HasDaily() const;

    Ref<RatingsScreenPage> objectsHolder;
    Ref<PlayerPanel> playerPanel;
    Ref<SceneObject> blockPanel; // keeps fingers from the list behind it
    Ref<TimerText> timer;
    Ref<HeaderButton> DailyButton;
    Ref<HeaderButton> AllTimeButton;
};
