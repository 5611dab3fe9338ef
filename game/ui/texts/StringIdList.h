#pragma once
#include <array>
#include <string_view>

// Keys of texts that code chooses from: what the opponent of the first match says, and the answers to a
// question.
struct StringIdList {
    // In this order, and what he says beside them.
    static constexpr std::array<std::string_view, 10> tutorial_phrases = {
        "tutorial_phrase01", "tutorial_phrase02", "tutorial_phrase03", "tutorial_phrase04",
        "tutorial_phrase05", "tutorial_phrase06", "tutorial_phrase07", "tutorial_phrase08",
        "tutorial_phrase09", "tutorial_phrase10"};
    static constexpr std::string_view tutorial_timer = "tutorial_phrase_timer";
    static constexpr std::string_view tutorial_wrongmove = "tutorial_phrase_badmove";
    static constexpr std::string_view tutorial_correctmove = "tutorial_phrase_goodmove";

    // Why somebody does not like the game.
    static constexpr std::array<std::string_view, 4> setReasonRateUsSecondMessage = {
        "menu_rate_us_05", "menu_rate_us_06", "menu_rate_us_07", "menu_rate_us_08"};
};
