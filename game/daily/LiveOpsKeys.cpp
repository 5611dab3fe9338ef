/*
 * Keeps one fixed table that ties each kind of bonus to its text keys and picture names, and finds
 * the entry by type.
 */
#include "game/daily/LiveOpsKeys.h"

#include <algorithm>
#include <array>

const LiveOpsKeys::Bonus& LiveOpsKeys::Of(LiveOpsData::Type type) {
    using enum LiveOpsData::Type;
    // Static, because Of returns a reference into it that callers keep after the call. The fields
    // follow the order in Bonus: type, header, description, icon, picture, around.
    static constexpr std::array bonuses = {
        Bonus{XP, DoubleXpHeaderKey, DoubleXpDescriptionKey, "today-experience", "star", "star"},
        Bonus{NewLevel, DoubleLevelRewardHeaderKey, DoubleLevelRewardDescriptionKey, "today-level", "gift",
              "currency-chips"},
        Bonus{Ad, DoubleAdRewardHeaderKey, DoubleAdRewardDescriptionKey, "today-video", "sign-video",
              "currency-chips"},
        Bonus{MiniGame, MinigameBonusHeaderKey, MinigameBonusDescriptionKey, "today-mini-games", "spin-free",
              "currency-chips"},
        Bonus{MatchWin, MatchWinBonusHeaderKey, MatchWinBonusDescriptionKey, "today-win", "tournament-cup",
              "currency-chips"},
    };
    static constexpr Bonus none;
    const auto found = std::ranges::find(bonuses, type, &Bonus::type);
    // None, or a type without an entry, gives a Bonus of type None whose texts are all empty, so
    // callers need no null check.
    return found == bonuses.end() ? none : *found;
}
