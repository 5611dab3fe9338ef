#pragma once
#include "game/data/LiveOpsData.h"

#include <string_view>

// How the game calls the bonuses of the day, and what it shows of them.
struct LiveOpsKeys {
    // With the bonus's header in its place.
    static constexpr std::string_view SpecialEventKey = "special_event";
    static constexpr std::string_view SpecialEventAllFivesKey = "special_event_all_fives";

    static constexpr std::string_view DoubleXpHeaderKey = "ops_header_double_xp";
    static constexpr std::string_view DoubleXpDescriptionKey = "ops_description_double_xp";
    static constexpr std::string_view DoubleLevelRewardHeaderKey = "ops_header_double_level_rewards";
    static constexpr std::string_view DoubleLevelRewardDescriptionKey =
        "ops_description_double_level_rewards";
    static constexpr std::string_view DoubleAdRewardHeaderKey = "ops_header_double_ad_rewards";
    static constexpr std::string_view DoubleAdRewardDescriptionKey = "ops_description_double_ad_rewards";
    static constexpr std::string_view MinigameBonusHeaderKey = "ops_header_minigame_bonus";
    static constexpr std::string_view MinigameBonusDescriptionKey = "ops_description_minigame_bonus";
    static constexpr std::string_view MatchWinBonusHeaderKey = "ops_header_match_win_bonus";
    static constexpr std::string_view MatchWinBonusDescriptionKey = "ops_description_match_win_bonus";

    struct Bonus {
        LiveOpsData::Type type = LiveOpsData::Type::None;
        std::string_view header;
        std::string_view description;
        std::string_view icon;
        std::string_view picture; // for a large field
        std::string_view around;  // and what lies about it
    };
    // Without words and pictures if there is none.
    static const Bonus& Of(LiveOpsData::Type type);
    // Some come from matches of All Fives alone.
    static bool IsOfAllFives(LiveOpsData::Type type) {
        return type == LiveOpsData::Type::XP || type == LiveOpsData::Type::MatchWin;
    }
};
