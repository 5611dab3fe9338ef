/*
 * Adds a reward button to the yes/no dialog, and closes the dialog if the victory window comes
 * first.
 */
#include "game/results/LeaverRewardDialog.h"

#include "engine/ui/Text.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/AmountHelper.h"
#include "game/results/VictoryWindowPlayers.h"
#include "game/ui/texts/LocalizationService.h"

#include <utility>

namespace {

constexpr int countedChips = 1000; // whatever the video brings

}

void LeaverRewardDialog::Fields(FieldList& f) {
    UniversalYesNoDialog::Fields(f);
    f("bttnReward", bttnReward);
    f.Action("RewardPressed", &LeaverRewardDialog::RewardPressed);
}

// The match may end while he thinks.
void LeaverRewardDialog::Initialize(const DialogTexts& texts, int rewardChips) {
    UniversalYesNoDialog::Initialize(texts);
    VictoryWindowPlayers::OnEnterVictoryWindow.Add(this, &LeaverRewardDialog::Close);
    // With no chips to win, only yes and no are left to choose from.
    bttnReward->SetActive(rewardChips > 0);
    bttnReward->GetDown<Text>(true)->text = LocalizationService::I->GetString(
        "menu_dialog_leave_reward_button_02", AmountHelper::GetFullText(rewardChips));
}

void LeaverRewardDialog::RewardPressed() {
    // A press that comes when the dialog is no longer shown is neither counted nor rewarded.
    if (!IsShown()) return;
    AnalyticsManager::SpecificChipsEvent(countedChips);
    // Taken out before hiding, so that it can run last and leaves none for a second run.
    const Callback<> reward = std::exchange(OnRewardPressed, {});
    HideDialog();
    reward();
}
