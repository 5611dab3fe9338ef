#pragma once
#include <cstdint>

// The screens of the main menu, and the others that a player can be at.
enum class WindowType : std::uint8_t {
    TournamentInfo,
    PlayerScreen,
    Store,
    Setting,
    ChallengeFriendScreen,
    PlayerInfo,
    RoomScroll,
    TournamentScroll,
    MainMenuScroll,
    LoginScreen,
    OfflineGameScreen,
    MiniGameScreen,
    ChallengeFriendInvitationDialog,
    Mathchmaking,
    HiLoMinigame,
    SpinwheelMiniGame,
    ScratcherMiniGame,
    None,
    OtherInfoBlock,
    PlayerInfoAvatars,
    Leaderboards,
    RoomScrollTwo,
    RoomScrollFour,
    TutorialStatic,
    TutorialDynamic,
    Match,
    Victory,
    RingsScreen,
    FreeChips
};
