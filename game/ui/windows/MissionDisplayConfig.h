/*
 * Holds one mission's progress and derives from it, at each call, whether there is fresh progress
 * or a fresh claim to show.
 */
#pragma once
#include <fmt/format.h>
#include <string>

// What the window of the day's missions shows of one.
struct MissionDisplayConfig {
    int Progress = 0;
    int ProgressDifference = 0; // since the window was seen last
    int Goal = 0;
    bool IsClaimed = false;
    int RewardChipValue = 0;

    bool EarnProgress() const { return ProgressDifference > 0; }
    // A claimed mission counts here only if progress came with it: claimed with a difference of 0
    // gives false, with 2 it gives true.
    bool EarnClaim() const { return EarnProgress() && IsClaimed; }

    std::string ToString() const {
        const auto print = [](bool isTrue) { return isTrue ? "True" : "False"; };
        return fmt::format("progress: {}, progress-difference: {}, goal: {}, isClaimed: {}, "
                           "reward chip value: {}, earn progress: {}, earn claim: {}",
                           Progress, ProgressDifference, Goal, print(IsClaimed), RewardChipValue,
                           print(EarnProgress()), print(EarnClaim()));
    }
};
