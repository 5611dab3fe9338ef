/*
 * Runs the dialog for leaving a match, whose reward button shows only when there are chips to win.
 */
#include "game/results/ResultDialogs.h"

#include "engine/ui/Text.h"
#include "game/data/AmountHelper.h"
#include "game/ui/texts/LocalizationService.h"

#include <utility>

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
    // Ignores a press that comes after the dialog has gone.
    if (!IsShown()) return;
    // The callback is moved out before the dialog hides, which leaves none to run a second time.
    const Callback<> reward = std::exchange(OnRewardPressed, {});
    HideDialog();
    reward();
}
