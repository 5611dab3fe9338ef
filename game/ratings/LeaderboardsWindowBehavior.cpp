/*
 * Runs the leaders' window, which has a single list, objectsHolder, and refills it for whichever
 * board is chosen. Opening goes through Initialize() to ChangePanel(), which tells the tabs, shows
 * or hides the clock and has the list load anew. The clock's event leads back to the list on a new
 * day, and taps on rows arrive through ILeaderboard and go on to playerPanel.
 */
#include "game/ratings/LeaderboardsWindowBehavior.h"

#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/ratings/HeaderButton.h"
#include "game/ratings/PlayerPanel.h"
#include "game/ratings/RatingsScreenPage.h"
#include "game/ratings/TimerText.h"

void LeaderboardsWindowBehavior::Fields(FieldList& f) {
    PanelWindow::Fields(f);
    f("objectsHolder", objectsHolder);
    f("playerPanel", playerPanel);
    f("timer", timer);
    f("DailyButton", DailyButton);
    f("AllTimeButton", AllTimeButton);
}

void LeaderboardsWindowBehavior::Started() {
    timer->OnNewDay.Add(this, &LeaderboardsWindowBehavior::ShowNewDay);
}

void LeaderboardsWindowBehavior::ShowNewDay() {
    // The all-time list is left alone; ChangePanel() loads the daily one anew whenever it is
    // chosen.
    if (objectsHolder->RatingType == RatingType::Daily) objectsHolder->Initialize();
}

bool LeaderboardsWindowBehavior::HasDaily() const {
    return dataService->RemoteConfig().EnableDailyLeaderBoard == "b";
}

void LeaderboardsWindowBehavior::ShowWindow() {
    Object().SetActive(true);
    Initialize();
    PanelWindow::ShowWindow();
}

void LeaderboardsWindowBehavior::HideWindow() {
    timer->Show(false);
    PanelWindow::HideWindow();
}

// From what is told of a player to the list.
bool LeaderboardsWindowBehavior::StepBack() {
    return playerPanel->HideIfOpen();
}

void LeaderboardsWindowBehavior::Initialize() {
    DailyButton->Object().SetActive(HasDaily());
    ChangePanel(HasDaily() ? RatingType::Daily : RatingType::World);
}

void LeaderboardsWindowBehavior::ChangePanel(RatingType type) {
    for (const Ref<HeaderButton>& button : {DailyButton, AllTimeButton}) button->ShowChosen(type);
    timer->Object().SetActive(type == RatingType::Daily);
    // The type has to be set first, since Initialize() asks the server for the list of the type it
    // finds there.
    objectsHolder->RatingType = type;
    objectsHolder->Initialize();
}

void LeaderboardsWindowBehavior::ShowPlayerPanel(const RatingScreenDataElement& row) {
    if (HasDaily()) playerPanel->Show(row);
}

void LeaderboardsWindowBehavior::HidePlayerPanel() {
    playerPanel->Hide();
}
