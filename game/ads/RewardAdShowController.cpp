/*
 * Maps the window that is current at the moment of the call to a reward source; windows without a
 * case of their own count as FreeChips.
 */
#include "game/ads/RewardAdShowController.h"

#include "game/data/Situation.h"

RewardAdSourceType RewardAdShowController::GetSourceType() {
    switch (Situation::CurrentWindow()) {
    case WindowType::SpinwheelMiniGame: return RewardAdSourceType::Spinwheel;
    case WindowType::Victory: return RewardAdSourceType::AfterMatch;
    default: return RewardAdSourceType::FreeChips;
    }
}
