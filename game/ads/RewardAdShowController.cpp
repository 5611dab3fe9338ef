#include "game/ads/RewardAdShowController.h"

#include "game/menu/ScreenSwitcherMainMenu.h"

RewardAdSourceType RewardAdShowController::GetSourceType() {
    switch (ScreenSwitcherMainMenu::CurrentWindow()) {
    case WindowType::SpinwheelMiniGame: return RewardAdSourceType::Spinwheel;
    case WindowType::Victory: return RewardAdSourceType::AfterMatch;
    default: return RewardAdSourceType::FreeChips;
    }
}
