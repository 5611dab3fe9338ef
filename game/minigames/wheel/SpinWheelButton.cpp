/*
 * Compares, every frame, whether the menu should offer the wheel with what is on show, and
 * switches the visible object, its animation and its counter together when the two differ. A click
 * starts a routine that refreshes the profile first and opens the wheel afterwards. The way to the
 * wheel's scene goes through notes in the mini-games data, which tell the other side where the
 * player came from.
 */
#include "game/minigames/wheel/SpinWheelButton.h"

#include "engine/scene/AsyncResult.h"
#include "game/data/IDataService.h"
#include "game/data/MiniGamesData.h"
#include "game/data/Situation.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/cards/MainMenuButtonScript.h"
#include "game/minigames/wheel/SpinWheelButtonAnimation.h"
#include "game/minigames/wheel/SpinWheelButtonDefaultView.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"

void SpinWheelButton::Fields(FieldList& f) {
    f("parent", parent);
    f("animation", animation);
    f("defaultView", defaultView);
    f.Action("OpenSpinWheelScene", &SpinWheelButton::OpenSpinWheelScene);
}

// --- In the menu

void SpinWheelButton::Created() {
    // Has to agree with isActivated, which starts as false: Frame acts on a difference, so an
    // object left visible here would stay so.
    parent->SetActive(false);
}

void SpinWheelButton::Frame() {
    if (IsWanted() != isActivated) Show(!isActivated);
}

bool SpinWheelButton::IsWanted() {
    return MenuHistory::IsInMainMenuScroll() && !Situation::LostConnectionMain();
}

void SpinWheelButton::Show(bool isNow) {
    isActivated = isNow;
    parent->SetActive(isNow);
    isNow ? animation->StartAnimation() : animation->FinishAnimation();
    defaultView->Activate(isNow);
}

// --- To the wheel

void SpinWheelButton::OpenSpinWheelScene() {
    if (!opening) opening = Start(AskAndOpen());
}

// Another device may have used the free token, or it has come since the game last asked.
Routine SpinWheelButton::AskAndOpen() {
    const AsyncResult<> profile;
    // A failed reply cancels the result instead of leaving it open, so the wait below ends either
    // way.
    const auto take = [=](const WebResponse& reply) { reply.IsOk() ? profile.Complete() : profile.Cancel(); };
    Services::Get<NetworkService>()->UpdateProfile({this, take});
    co_await profile;

    MenuHistory& history = *MainMenuManager::I->menuHistory;
    // The player may have left the menu or lost the connection during the wait, so the conditions
    // are asked again.
    if (!profile.IsDone() || !IsWanted() || !history.CanGoToScene()) co_return;
    MiniGamesData& games = Services::Get<IDataService>()->MiniGames();
    // Set before the scene changes, because the wheel's window reads SpinWheelFromNewButton when
    // it opens, and clears it.
    games.SpinWheelFromClicked = SpinWheelFromClicked::SpinIcon;
    games.SpinWheelFromNewButton = true;
    history.GoToScene(MainMenuButtonScript::SpinWheelSceneKey);
}
