/*
 * Translates mini-game actions to and from their names and finds their scenes. All three lookups
 * share one table, so a new action needs one new line there. Unknown input gives a fallback value.
 */
#include "game/social/online/processors/RewardableAction.h"

#include "engine/scene/EnumNames.h"
#include "engine/text/Log.h"

#include <algorithm>
#include <array>

namespace {

struct Known {
    RewardableAction action;
    std::string_view name; // in links and messages
    std::string_view scene;
};
constexpr std::array known = {
    Known{RewardableAction::SpinWheel, "spinWheel", "SpinwheelScene"},
    Known{RewardableAction::Scratcher, "scratcher", "ScratcherScene"},
    Known{RewardableAction::HiLo, "hiLo", "HiLoScene"},
};

}

RewardableAction RewardableActionUtility::FromString(std::string_view item) {
    // Compares exactly, case included: "hiLo" is found, "hilo" is logged and becomes None.
    const auto found = std::ranges::find(known, item, &Known::name);
    if (found != known.end()) return found->action;
    Log::Error("[RewardableActionUtility::FromString] - unsupported item string: {}", item);
    return RewardableAction::None;
}

std::string_view RewardableActionUtility::ToString(RewardableAction item) {
    const auto found = std::ranges::find(known, item, &Known::action);
    if (found != known.end()) return found->name;
    Log::Error("[RewardableActionUtility::ToString] - unsupported item type: {}",
               EnumNames<RewardableAction>::Of(item));
    // Not a name in the table, so FromString would turn it into None.
    return "invalid";
}

std::string_view RewardableActionUtility::GetMiniGameScene(RewardableAction item) {
    const auto found = std::ranges::find(known, item, &Known::action);
    // Gives an empty view, without a log line, for None, so callers should test for that before
    // loading a scene.
    return found == known.end() ? std::string_view() : found->scene;
}
