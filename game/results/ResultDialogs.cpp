#include "game/results/ResultDialogs.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Text.h"
#include "game/data/AmountHelper.h"
#include "game/ui/dialogs/AmountView.h"
#include "game/ui/dialogs/RoomField.h"
#include "game/ui/texts/LocalizationService.h"

#include <utility>

// --- Leaving a match

void LeaverRewardDialog::Fields(FieldList& f) {
    UniversalYesNoDialog::Fields(f);
    f("bttnReward", bttnReward);
    f.Action("RewardPressed", &LeaverRewardDialog::RewardPressed);
}

void LeaverRewardDialog::Initialize(const DialogTexts& texts, int rewardChips) {
    UniversalYesNoDialog::Initialize(texts);
    bttnReward->SetActive(rewardChips > 0);
    bttnReward->GetDown<Text>(true)->text = LocalizationService::I->GetString(
        "menu_dialog_leave_reward_button_02", AmountHelper::GetFullText(rewardChips));
}

void LeaverRewardDialog::RewardPressed() {
    if (!IsShown()) return;
    const Callback<> reward = std::exchange(OnRewardPressed, {});
    HideDialog();
    reward();
}

// --- The next room

void NextRoomDialog::Fields(FieldList& f) {
    BundleDialog::Fields(f);
    f("room", room);
    f("chipsAmountText", chipsAmountText);
    f("timerText", timerText);
}

void NextRoomDialog::Initialize(const NextRoomView& view) {
    UniversalDialog::Initialize({.header = LocalizationService::I->GetString("label_next_room")});
    room->Show(view.room);
    chipsAmountText->Show(view.productView.chipsAmount);
    timerText->Object().Parent()->SetActive(false);
}

void NextRoomDialog::InitializeTimer(int secondsLeft) {
    timerText->Object().Parent()->SetActive(true);
    Start(CountingRoutine(secondsLeft));
}

Routine NextRoomDialog::CountingRoutine(int secondsLeft) {
    const double end = Clock::RealTime() + secondsLeft;
    for (int left = secondsLeft; left > 0; left = static_cast<int>(end - Clock::RealTime())) {
        timerText->Print("{:02}:{:02}", left / 60, left % 60);
        co_await RealSeconds(1);
    }
    HideDialog();
}
