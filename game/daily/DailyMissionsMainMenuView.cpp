/*
 * Shows the way to the day's missions on the main menu screen. Created() fetches the services and
 * draws the first state; after that, screen changes drive ShowOn(), mission updates drive
 * RefreshBar(), and a new profile drives TakePlayer(), which also asks the server for the
 * missions. Enabled() uses the services too, so it relies on Created() having run.
 */
#include "game/daily/DailyMissionsMainMenuView.h"

#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW1954.h"
#include "game/data/player/MissionsData.h"
#include "game/data/player/PlayerData.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/ui/windows/WindowService.h"

#include <algorithm>

void DailyMissionsMainMenuView::Fields(FieldList& f) {
    f("bttnOpenMissions", bttnOpenMissions);
    f("slider", slider);
    f("panelProgress", panelProgress);
    f("panelComplete", panelComplete);
    f("panelAll", panelAll);
    f("isEnabled", isEnabled);
}

void DailyMissionsMainMenuView::Created() {
    windowService = Services::Get<WindowService>();
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    RefreshBar();
    Situation::OnScreenSwitched.Add(this, &DailyMissionsMainMenuView::ShowOn);
    // Takes up the screen that is open already, without waiting for a switch.
    ShowOn(Situation::CurrentWindow());
}

void DailyMissionsMainMenuView::Enabled() {
    bttnOpenMissions->OnClick.AddForNow(this, &DailyMissionsMainMenuView::OpenMissions);
    dataService->Player().OnUpdated.AddForNow(this, &DailyMissionsMainMenuView::TakePlayer);
    dataService->Missions().OnUpdated.AddForNow(this, &DailyMissionsMainMenuView::RefreshBar);
}

void DailyMissionsMainMenuView::ShowOn(WindowType screen) {
    panelAll->SetActive(screen == WindowType::MainMenuScroll &&
                        HasDailyMissions(dataService->RemoteConfig(), dataService->Player()));
}

void DailyMissionsMainMenuView::RefreshBar() {
    const std::vector<Mission>& missions = dataService->Missions().Missions();
    const auto claimed = std::ranges::count_if(missions, &Mission::isClaimed);
    // An empty list counts as complete, 0 of 0, which also keeps the division below from having
    // zero as its divisor. One claimed of three sets the slider to about 0.33.
    const bool isComplete = claimed == std::ssize(missions);
    panelComplete->SetActive(isComplete);
    panelProgress->SetActive(!isComplete);
    if (!isComplete) slider->SetValue(static_cast<float>(claimed) / static_cast<float>(missions.size()));
}

void DailyMissionsMainMenuView::OpenMissions() {
    windowService->ShowDailyMissionsView();
}

// The menu may have opened before his level was known.
void DailyMissionsMainMenuView::TakePlayer(const PlayerData& player) {
    ShowOn(Situation::CurrentWindow());
    if (HasDailyMissions(dataService->RemoteConfig(), player)) Start(FetchMissions());
}

Routine DailyMissionsMainMenuView::FetchMissions() {
    const AsyncResult<bool> answer;
    networkService->RequestDailyMissions(answer);
    // Only the arrival of the answer counts here, not its value; the bar is redrawn through
    // OnUpdated of the missions.
    co_await answer;
    if (isEnabled) panelAll->SetActive(true);
}
