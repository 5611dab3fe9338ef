#include "game/menu/MainMenuManager.h"

#include "engine/App.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/MiniGamesData.h"
#include "game/data/WindowTypeUtility.h"
#include "game/menu/ABTestFlowObjectsContainerMainMenuScene.h"
#include "game/menu/MainMenuCameraBehavior.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/ScreenSwitcherMainMenu.h"
#include "game/menu/sign/MainLogoContainer.h"
#include "game/services/Services.h"
#include "game/store/pages/StoreCurrencyImages.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/windows/BackKey.h"

namespace {

constexpr float logoSeconds = 2.2f; // until its tiles are laid

}

void MainMenuManager::Fields(FieldList& f) {
    f("menuHistory", menuHistory);
    f("mainCamera", mainCamera);
    f("info", info);
    f("canvas", canvas);
    f("uiCamera", uiCamera);
    f("abTestContainer", abTestContainer);
    f("settingsTitle", settingsTitle);
    f("mainLogoContainer", mainLogoContainer);
    f("storeCurrencyImages", storeCurrencyImages);
    f("logo", logo);
    f("musicAtStart", musicAtStart);
}

void MainMenuManager::Created() {
    I = this;
    Keys::OnPressed.Add(this, &MainMenuManager::PressKey);
    ScreenSwitcherMainMenu::OnScreenSwitched.Add(this, &MainMenuManager::TakeScreen);
}

// --- The phone's back key

void MainMenuManager::PressKey(Keys::Key key) {
    if (key != Keys::Key::Back || MenuHistory::CurrentWindow() == WindowType::Mathchmaking) return;
    // Asked before BackKey, so during maintenance the key quits even if something else has taken
    // it.
    if (MainManager::I && MainManager::I->IsMaintenance()) return App::Quit();
    if (BackKey::IsTaken()) return;
    CallLater(0, &MainMenuManager::GoBack); // a dialog that opens now would take the key for its answer
}

void MainMenuManager::GoBack() {
    // True means that the dialog is open and will call Back itself, so only false steps back here.
    if (!AskToLeaveMiniGame({menuHistory.Get(), &MenuHistory::Back})) menuHistory->Back();
}

// --- Mini-games

bool MainMenuManager::AskToLeaveMiniGame(const Callback<>& leave) {
    MiniGamesData& games = Services::Get<IDataService>()->MiniGames();
    // On false the callback is not run: the caller has to go on by itself.
    if (!games.MiniGameInProgress()) return false;
    // The callback is copied, since the caller's own may be gone when the player answers. The game
    // is given up before it runs.
    const auto stop = [=, &games] {
        games.GiveUpMiniGame();
        leave();
    };
    DialogManager::Instance->ShowLeaveFromMiniGamesDialog(games.MiniGameInProgressType, {this, stop}, {});
    return true;
}

// --- The logo

void MainMenuManager::HideLogo() {
    logo->SetActive(false);
}

Routine MainMenuManager::PlayLogoAnimation() {
    logo->SetActive(true);
    // The logo stays on after the wait; HideLogo switches it off.
    co_await Seconds(logoSeconds);
}

// --- Music

void MainMenuManager::TakeScreen(WindowType screen) const {
    // These screens and the room lists do not call for the menu's music; a switch to another
    // screen does.
    const bool isMatch = screen == WindowType::Mathchmaking || screen == WindowType::Match;
    if (!isMatch && !WindowTypeUtility::IsRoomScrollWindow(screen)) PlayMenuMusic();
}

void MainMenuManager::PlayMenuMusic() const {
    SoundManager::I->SetMusic(musicAtStart);
}
