/*
 * Fills the missions window once, from the view model that the bundle carries: the texts first,
 * then the rows, then the choice of the button that closes it.
 */
#include "game/daily/DailyMissionsView.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/daily/DailyMissionRow.h"
#include "game/daily/DailyMissionsViewModel.h"

#include <algorithm>
#include <array>

void DailyMissionsView::Fields(FieldList& f) {
    Window::Fields(f);
    f("txtDailyMission", txtDailyMission);
    f("bttnClaim", bttnClaim);
    f("bttnClose", bttnClose);
    f("rows", rows);
}

void DailyMissionsView::OnCreate(const Bundle& bundle) {
    const auto viewModel = bundle.Get<DailyMissionsViewModel>("viewModel");
    txtDailyMission->text = viewModel->TxtDailyMission();
    bttnClaim->Object().GetDown<Text>(true)->text = viewModel->TxtClaim();

    const std::vector<MissionDisplayConfig>& missions = viewModel->Missions();
    // The place of a mission in the list decides its text: rounds, matches, chips. There are three
    // texts, so at(i) would throw for a fourth mission if there were a fourth row.
    const std::array tasks = {viewModel->TxtPlayRounds(), viewModel->TxtWinMatches(),
                              viewModel->TxtEarnChips()};
    const std::array rewards = {viewModel->TxtChipValue0(), viewModel->TxtChipValue1(),
                                viewModel->TxtChipValue2()};
    for (std::size_t i = 0; i < rows.size(); ++i) {
        // With three rows and two missions the third row is hidden.
        const bool isThere = i < missions.size();
        rows[i]->Object().SetActive(isThere);
        if (isThere) rows[i]->Setup(tasks.at(i), rewards.at(i), missions[i]);
    }

    const bool hasReward = std::ranges::any_of(missions, &MissionDisplayConfig::EarnClaim);
    // Exactly one of the two buttons is shown, and both close the window.
    bttnClaim->Object().SetActive(hasReward);
    bttnClose->Object().SetActive(!hasReward);
    bttnClaim->OnClick.Add(this, &DailyMissionsView::Close);
    bttnClose->OnClick.Add(this, &DailyMissionsView::Close);
}
