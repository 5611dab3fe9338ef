/*
 * Opens the offline screen from the main menu when the connection is lost and does not return in
 * time. Enabled listens for a loss and also asks for the present state, because a loss from before
 * raises no event for it. Both ways start the same routine, which waits first and decides
 * afterwards.
 */
#include "game/menu/cards/MainMenuBigBlockControler.h"

#include "engine/scene/Clock.h"
#include "engine/services/IPhone.h"
#include "game/core/MainManager.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/net/SettingsDataMock.h"
#include "game/services/Services.h"

namespace {

constexpr float secondsOfPatience = 0.5f;
constexpr float secondsForFirstConnection = 10;

// At the start of the game the line counts as lost until it stands.
bool IsOnItsWay() {
    return !MainManager::I->Booted() && !Services::Get<SettingsDataMock>()->actualServerUrl.empty();
}

}

void MainMenuBigBlockControler::Enabled() {
    if (!MainManager::I) return;
    MainManager::I->OnLostConnectionMain.AddForNow(this, &MainMenuBigBlockControler::ScrollToOfflineBlock);
    if (MainManager::LostConnectionMain()) ScrollToOfflineBlock();
}

void MainMenuBigBlockControler::ScrollToOfflineBlock() {
    Start(GoToOfflineBlock());
}

Routine MainMenuBigBlockControler::GoToOfflineBlock() {
    const double end = Clock::Time() + (IsOnItsWay() ? secondsForFirstConnection : secondsOfPatience);
    // Ends early once the connection stands; otherwise after half a second, or ten during the
    // first connection.
    co_await Until([=] { return !MainManager::LostConnectionMain() || Clock::Time() >= end; });
    const Ref<MenuHistory> history = MainMenuManager::I->menuHistory;
    co_await While([=] { return history->CanNotSwitchWindow(); });
    // Asked only after both waits, as the player may have left the menu or the connection may have
    // returned meanwhile.
    const bool isHere = MenuHistory::IsInMainMenuScroll();
    if (isHere && MainManager::LostConnectionMain())
        MainMenuManager::I->info->OpenWindow(WindowType::OfflineGameScreen);
}
