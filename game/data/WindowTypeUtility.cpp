/*
 * Groups the screens into kinds and gives each a text. ToString looks in the table first, then
 * asks EnumNames, and falls back to the number, so a type that is missing from the table still
 * gets a text.
 */
#include "game/data/WindowTypeUtility.h"

#include "engine/scene/EnumNames.h"

#include <algorithm>
#include <array>
#include <string_view>

namespace {

// One row per type, in any order, as the rows are searched by type and not by position.
struct Name {
    WindowType type;
    std::string_view name;
};
// Those that are named otherwise than in the code.
constexpr std::array names = {
    Name{WindowType::PlayerScreen, "player"},
    Name{WindowType::Store, "store"},
    Name{WindowType::Setting, "settings"},
    Name{WindowType::ChallengeFriendScreen, "challenge_friend"},
    Name{WindowType::TournamentScroll, "scroll_tournament"},
    Name{WindowType::MainMenuScroll, "scroll_main_menu"},
    Name{WindowType::LoginScreen, "login"},
    Name{WindowType::OfflineGameScreen, "scroll_offline_game"},
    Name{WindowType::MiniGameScreen, "scroll_mini_games"},
    Name{WindowType::Mathchmaking, "matchmaking"},
    Name{WindowType::HiLoMinigame, "mini_game_hi_lo"},
    Name{WindowType::SpinwheelMiniGame, "mini_game_spin_wheel"},
    Name{WindowType::ScratcherMiniGame, "mini_game_scratcher"},
    Name{WindowType::Leaderboards, "leader_boards"},
    Name{WindowType::RoomScrollTwo, "scroll_room_2"},
    Name{WindowType::RoomScrollFour, "scroll_room_4"},
    Name{WindowType::TutorialStatic, "tutorial_static"},
    Name{WindowType::TutorialDynamic, "tutorial_dynamic"},
    Name{WindowType::Match, "match"},
    Name{WindowType::Victory, "victory"},
    Name{WindowType::RingsScreen, "rings"},
    Name{WindowType::FreeChips, "freeChips"},
};

}

// MiniGameScreen does not count, only the three games themselves.
bool WindowTypeUtility::IsMiniGameWindow(WindowType type) {
    return type == WindowType::HiLoMinigame || type == WindowType::SpinwheelMiniGame ||
           type == WindowType::ScratcherMiniGame;
}

// The scrolls of tournaments, offline games and the main menu do not count.
bool WindowTypeUtility::IsRoomScrollWindow(WindowType type) {
    return type == WindowType::RoomScroll || type == WindowType::RoomScrollTwo ||
           type == WindowType::RoomScrollFour;
}

// Store gives "store" from the table. RoomScroll has no row, so it gets the name that EnumNames
// has for it.
std::string WindowTypeUtility::ToString(WindowType type) {
    const auto found = std::ranges::find(names, type, &Name::type);
    if (found != names.end()) return std::string(found->name);
    const std::string_view own = EnumNames<WindowType>::Of(type);
    // A value without a name, such as 40, becomes "40".
    return own.empty() ? std::to_string(static_cast<int>(type)) : std::string(own);
}
