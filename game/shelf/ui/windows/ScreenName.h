/*
 * Holds the object names of several main menu screens as constants. A text has to match the name
 * of its object letter for letter, and no rule yields it: some end in Screen, others in Scroll or
 * Window, and "PlayerScreen" has no space.
 */
#pragma once
#include <string_view>

// The objects of those screens of the main menu that are known by their names.
struct ScreenName {
    static constexpr std::string_view MainMenuScroll = "Main Menu Scroll";
    static constexpr std::string_view ChallengeFriends = "Challenge Friends Screen";
    static constexpr std::string_view TournamentsScrool = "Tournaments Scroll";
    static constexpr std::string_view RoomsScroll = "Rooms Scroll";
    static constexpr std::string_view OfflineGame = "Offline Game Screen";
    static constexpr std::string_view MatchMaking = "MatchMaking Screen";
    static constexpr std::string_view Player = "PlayerScreen";
    static constexpr std::string_view MiniGameSpinwheel = "Spinwheel Screen";
    static constexpr std::string_view MiniGameScratcher = "Scratcher Window";
    static constexpr std::string_view MiniGameHiLo = "HiLo Screen";
};
