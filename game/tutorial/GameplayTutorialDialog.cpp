/*
 * Leads through a row of pages, by buttons or by swipes, and ends in the teaching match or back in
 * the previous window. Buttons and swipes meet in TurnTo, which only switches on a page's toggle;
 * OnPlateChanged, registered as an action, shows the page and is the one place that moves
 * currentPlate. The state of the tutorial decides which analytics go out.
 */
#include "game/tutorial/GameplayTutorialDialog.h"

#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/player/TutorialData.h"
#include "game/menu/MenuHistory.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"

#include <cmath>

namespace {

constexpr float swipe = 0.1f; // of the screen's width

IDataService& Data() {
    return *Services::Get<IDataService>();
}

}

void GameplayTutorialDialog::Fields(FieldList& f) {
    DialogBehavior::Fields(f);
    f("plates", plates);
    f("stars", stars);
    f("prevButtonObject", prevButtonObject);
    f("nextButtonObject", nextButtonObject);
    f.Action("OnPlateChanged", &GameplayTutorialDialog::OnPlateChanged);
    f.Action("OnNextButtonPressed", &GameplayTutorialDialog::OnNextButtonPressed);
    f.Action("OnPrevButtonPressed", &GameplayTutorialDialog::OnPrevButtonPressed);
    f.Action("OnPlayButtonPressed", &GameplayTutorialDialog::OnPlayButtonPressed);
    f.Action("OnSkipButtonPressed", &GameplayTutorialDialog::OnSkipButtonPressed);
}

void GameplayTutorialDialog::Initialize() {
    stars.front()->SetValue(true);
    // Called directly as well, so the first page is there whether or not the toggle reports a
    // change.
    OnPlateChanged(0);
}

void GameplayTutorialDialog::ShowDialog() {
    DialogBehavior::ShowDialog();
    if (!Data().Tutorial().IsNeedToSendTutorialAnalytics()) return;
    AnalyticsManager::TutorialShownEvent();
    AnalyticsManager::TutorialStepEvent(currentPlate + 1);
}

// --- Pages

void GameplayTutorialDialog::OnPlateChanged(int id) {
    for (std::size_t i = 0; i < plates.size(); ++i) plates[i]->SetActive(static_cast<int>(i) == id);
    prevButtonObject->SetActive(id > 0);
    // Of three pages, 0 and 1 have a next button and 2 has none.
    nextButtonObject->SetActive(id < static_cast<int>(plates.size()) - 1);
    currentPlate = id;
}

void GameplayTutorialDialog::TurnTo(int page) {
    // Past either end nothing happens, not even the sound. This also keeps the index below in
    // range, since swipes come here whether or not a button is visible.
    if (page < 0 || page >= static_cast<int>(plates.size())) return;
    SoundManager::PlayOneShot(SoundEffectType::TutorialPageChange);
    stars[static_cast<std::size_t>(page)]->SetValue(true);
}

void GameplayTutorialDialog::OnNextButtonPressed() {
    TurnTo(currentPlate + 1);
    if (!Data().Tutorial().IsTutorialPassed()) AnalyticsManager::TutorialStepEvent(currentPlate + 1);
}

void GameplayTutorialDialog::OnPrevButtonPressed() {
    TurnTo(currentPlate - 1);
}

void GameplayTutorialDialog::DragBegin(const PointerEvent&) {
    // What is left of an earlier short drag must not count towards this one.
    deltaX = 0;
}

void GameplayTutorialDialog::Drag(const PointerEvent& event) {
    deltaX += event.change.x;
    CheckDelta();
}

void GameplayTutorialDialog::PointerUp(const PointerEvent&) {
    CheckDelta();
}

void GameplayTutorialDialog::CheckDelta() {
    if (std::abs(deltaX) < swipe * static_cast<float>(Screen::Size().x)) return;
    // To the right goes back, to the left goes on. On a screen 1000 wide it takes 100; a single
    // move of 130 still turns one page, and the other 30 are dropped.
    deltaX > 0 ? OnPrevButtonPressed() : OnNextButtonPressed();
    deltaX = 0;
}

// --- On to the match, or back

void GameplayTutorialDialog::OnPlayButtonPressed() {
    // A second press, once the dialog is hidden, must not load the match again.
    if (!IsShown()) return;
    HideDialog();
    MainManager::I->LoadGameSceneTutorial();
    if (!Data().Tutorial().IsTutorialPassed()) AnalyticsManager::TutorialGameStartedEvent();
}

void GameplayTutorialDialog::OnSkipButtonPressed() {
    if (!IsShown()) return;
    HideDialog();
    MenuHistory::SwitchWindow(MenuHistory::Switcher::PreviousWindow()); // which still lies below
    if (Data().Tutorial().IsNeedToSendTutorialAnalytics()) AnalyticsManager::TutorialSkippedEvent();
    if (MainManager::I) MainManager::I->OnTutorialSkipped();
}
