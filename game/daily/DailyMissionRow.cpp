/*
 * Fills one row and animates what was gained. Setup() writes the texts and shows the row as it was
 * before the gain; if there is progress to show, ShowGain() fills the bar, and for a mission just
 * completed TickOff() then swaps the progress text for the mark and the lock panel.
 */
#include "game/daily/DailyMissionRow.h"

#include "engine/scene/Tween.h"
#include "engine/text/Log.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Text.h"
#include "game/ui/windows/MissionDisplayConfig.h"

#include <algorithm>

namespace {

constexpr float fillSeconds = 1;
constexpr float secondsUntilTick = 0.5f;
constexpr float tickSeconds = 1;
constexpr glm::vec3 tickPunch = {0, 1, 0};

// Without a goal there is nothing left to do.
float Share(int progress, int goal) {
    // The cast keeps the fraction that integer division would drop, and the clamp holds the bar
    // within its range: 7 of 5 gives 1, not 1.4.
    return goal > 0 ? std::clamp(static_cast<float>(progress) / static_cast<float>(goal), 0.0f, 1.0f) : 1;
}

}

void DailyMissionRow::Fields(FieldList& f) {
    f("txtTask", txtTask);
    f("txtProgress", txtProgress);
    f("txtChipValue", txtChipValue);
    f("imgProgress", imgProgress);
    f("imgMark", imgMark);
    f("panelLockMark", panelLockMark);
}

void DailyMissionRow::Setup(const std::string& task, const std::string& reward,
                            const MissionDisplayConfig& mission) {
    // With Progress 3, ProgressDifference 1 and Goal 5 the bar starts at 2/5 = 0.4 and grows to
    // 0.6.
    const int before = mission.Progress - mission.ProgressDifference;
    const float start = Share(before, mission.Goal), end = Share(mission.Progress, mission.Goal);
    Log::Info("# dailyMission-SetupMissionAnimation -> {}/{} -> {}/{}, {} -> {}, {}", before, mission.Goal,
              mission.Progress, mission.Goal, start, end, mission.ToString());
    txtTask->text = task;
    txtChipValue->text = reward;
    txtProgress->Print("{}/{}", mission.Progress, mission.Goal);

    // A mission claimed through this very gain is not ticked yet, as TickOff() does that after the
    // bar has grown.
    const bool isTicked = mission.IsClaimed && !mission.EarnClaim();
    txtProgress->Object().SetActive(!isTicked);
    imgMark->SetActive(isTicked);
    panelLockMark->SetActive(isTicked);
    imgProgress->value = mission.EarnProgress() ? start : end;
    if (mission.EarnProgress()) Start(ShowGain(end, mission.EarnClaim()));
}

// Takes plain values rather than the mission, whose reference may not outlive the waits.
Routine DailyMissionRow::ShowGain(float end, bool isCompleted) {
    co_await Tween::Field(*imgProgress, &ProgressBar::value, end, fillSeconds);
    if (!isCompleted) co_return;
    co_await Seconds(secondsUntilTick);
    TickOff();
}

void DailyMissionRow::TickOff() {
    txtProgress->Object().SetActive(false);
    imgMark->SetActive(true);
    panelLockMark->SetActive(true);
    Tween::PunchScale(*imgMark, tickPunch, tickSeconds);
    GroupOpacity& lock = GroupOpacity::Of(*panelLockMark);
    // Starts from clear, so that the lock fades in while the mark is punched.
    lock.opacity = 0;
    Tween::Field(lock, &GroupOpacity::opacity, 1, tickSeconds);
}
