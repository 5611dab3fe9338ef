/*
 * Checks what happens when the state machine enters a match and when it leaves one for the menu.
 * For Draw and Block the game asks the server for a room with bots and then plays on the device,
 * filling the seats itself if the answer is of no use. For All Five it waits until the server has
 * found a table. On the way back, the kind of match last begun decides which window opens,
 * together with the state of the connection.
 */
#include "game/core/states/MatchState.h"

#include "game/core/MainManager.h"
#include "game/core/TableEntrance.h"
#include "game/core/states/GameStateMachine.h"
#include "game/core/states/MainMenuState.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/level/Level.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/net/NetworkService.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/table/MatchData.h"
#include "tests/game/core/StartingGame.h"

#include <fmt/format.h>

namespace {

using MatchType = MatchStartConfig::MatchType;

// The settings have to stand before the game begins, as it reads them at the start. The user id is
// written afterwards and is the one expected in the first seat.
struct MatchStateTest : StartingGame {
    MatchStateTest() {
        servers->settings = R"({"server":"~"})";
        Begin();
        Run(4);
        data = Services::Get<IDataService>();
        data->User().userId = "me";
    }

    // Three seats at a multiplier of 1.5 give 4.5, a prize that shows which way each kind of match
    // rounds.
    static void Enter(DominoMatchType game) {
        RoomFromServerData room;
        room._id = "5773fe2ebad217f2095a7053";
        room.neededPlayersAmount = 3;
        room.prizeMultiplier = 1.5f;
        MainManager::gStateMachine->Enter<MatchState>(MatchStartConfig::Room(room, game));
    }

    // Doubled braces are literal ones for the formatter, and {0} stands in both the id and the
    // index. So Bot(2) is "bot2" with index 2.
    static std::string Bot(int seat) {
        return fmt::format(
            R"({{"Id":"bot{0}","firstName":"Ana","lastName":"B","index":{0},"avatarId":"","avatarUrl":"",
                               "dominoChips":500,"level":7,"isBot":true,"activeAvatar":{{}},"country":"BR"}})",
            seat);
    }

    Ref<IDataService> data;
};

}

// The server names two bots for a room of three, and the player takes the seat before them.
TEST_F(MatchStateTest, seats_the_bots_that_the_server_has_chosen_for_draw_and_block) {
    const OfflineRoomData& room = data->OfflineRoom();
    servers->room = fmt::format(R"({{"roomId":"room 7","players":[{},{}]}})", Bot(1), Bot(2));
    Enter(DominoMatchType::Block);
    Run(0.2);
    EXPECT_EQ(room.offlineRoomId, "room 7");
    // The answer says nothing of a difficulty, so this value is the game's own.
    EXPECT_EQ(room.Difficulty, Difficulty::Medium);
    EXPECT_EQ(Matchmaking().CurrentSearch().prize, 4);

    const MatchData& match = data->Match();
    ASSERT_EQ(match.players.size(), 3u);
    EXPECT_EQ(match.players[0].Id, "me");
    EXPECT_EQ(match.players[2].Id, "bot2");
    // Three hands of seven are 21 of the 28 tiles. Block has no drawing, so the other seven are
    // not offered as a boneyard.
    EXPECT_EQ(match.players[2].BonesNumber(), 7u);
    EXPECT_TRUE(match.boneyard.empty());
    // The server sends no counts of games for its bots. The game makes them up, and they have to
    // add up to the total for the profile to look right.
    const GamesInfo& games = room.offlineUserBlocks.at(2).gamesAmount;
    EXPECT_EQ(games.wins + games.losses + games.forfeits, games.total);
    EXPECT_GE(games.forfeits, 1);

    Run(8);
    EXPECT_EQ(MainManager::I->State(), GameState::Game);
    EXPECT_EQ(Level::I->Players.size(), 3u);
}

// Tries no text at all, a room with one bot where two are needed, and text that isn't JSON. All
// three must end in the same full table.
TEST_F(MatchStateTest, plays_against_bots_also_when_the_server_gives_no_room) {
    const std::string incomplete = R"({"roomId":"room 8","players":[{"Id":"bot1"}]})";
    for (const std::string& answer : {std::string(), incomplete, std::string("<html>")}) {
        // Marks left from an earlier match. If the failed answer didn't clear them, the new match
        // would carry the old room and winner.
        data->OfflineRoom().offlineRoomId = "the last one";
        data->Match().gameWinnerId = "somebody in the last one";
        servers->room = answer;
        Enter(DominoMatchType::Draw);
        Run(0.2);
        EXPECT_EQ(data->OfflineRoom().offlineRoomId, "") << answer;
        EXPECT_EQ(data->Match().gameWinnerId, "");
        // Stops the test before the seats are read by index, since a short list would be read
        // beyond its end.
        ASSERT_EQ(data->OfflineRoom().offlineUserBlocks.size(), 3u) << answer;
        // The bots are invented here, and two of them at one table must not share a name.
        EXPECT_NE(data->OfflineRoom().offlineUserBlocks[2].firstName,
                  data->OfflineRoom().offlineUserBlocks[1].firstName);
        ASSERT_EQ(data->Match().players.size(), 3u) << answer;
        EXPECT_EQ(data->Match().players[0].Id, "me");
        EXPECT_TRUE(data->Match().players[1].isRobot);
        // The same 21 tiles are dealt as in Block, but in Draw the remaining seven can be drawn.
        EXPECT_EQ(data->Match().boneyard.size(), 7u);
    }
}

TEST_F(MatchStateTest, begins_on_the_server_once_it_has_found_a_table) {
    Services::Get<NetworkService>()->OnRoomRefused.Clear(); // nobody is there whom it could ask for one
    Enter(DominoMatchType::AllFive);
    Run(3);
    // The same 4.5 is rounded up to 5 here, while the match against bots shows 4.
    EXPECT_EQ(Matchmaking().CurrentSearch().prize, 5);
    EXPECT_FALSE(Level::I->IsNetworkGameStarted);
    // The seats are new and blank, so the player's own id has to be written in before the match
    // looks for him.
    data->Match().players.resize(3);
    data->Match().players[0].Id = "me";
    Matchmaking().matchStart = true;
    Run(0.1);
    EXPECT_TRUE(Level::I->IsNetworkGameStarted);
    EXPECT_EQ(MainManager::I->State(), GameState::Game);
}

// The start signal and the way to the menu come in the same moment, with no frame between them.
// The search that is still under way must not act on the signal, even four seconds later.
TEST_F(MatchStateTest, does_not_begin_once_the_player_has_left_the_search) {
    Enter(DominoMatchType::AllFive);
    Run(1);
    Matchmaking().matchStart = true;
    MainManager::gStateMachine->Enter<MainMenuState>({});
    Run(4);
    EXPECT_EQ(MainManager::I->State(), GameState::MainMenu);
    EXPECT_EQ(Scenes::PresentName(), "MainMenu");
}

// Wherever the results want to lead him.
TEST_F(MatchStateTest, leads_back_to_where_the_match_was_chosen) {
    struct Case {
        MatchType type;
        WindowType window;
        bool isOffline = false;
    };
    // Stores an account, so the way back runs as for a player who is signed in.
    SocialWrapperBase::SaveInternal("key-of-me", "me", "token-of-me");
    // The first three cases are connected and differ by the match alone. The last repeats a server
    // match without a connection, which leads to the offline screen because the rooms can't be
    // reached.
    for (const Case& match : {Case{MatchType::LocalAllFive, WindowType::OfflineGameScreen},
                              Case{MatchType::ServerAllFive, WindowType::RoomScrollTwo},
                              Case{MatchType::LocalDrawBlock, WindowType::RoomScrollTwo},
                              Case{MatchType::ServerAllFive, WindowType::OfflineGameScreen, true}}) {
        // Set on each pass, also to false, so no case depends on the one before.
        MainManager::I->SetLostConnectionMain(match.isOffline);
        MatchStartConfig{match.type}.Begin(*data);
        bool isComplete = false;
        // Asks for the store on purpose. No case expects it, so the remembered match has to win
        // over the window that was asked for.
        MainManager::gStateMachine->Enter<MainMenuState>(
            {.targetWindow = WindowType::Store, .OnComplete = {this, [&] { isComplete = true; }}});
        Run(3);
        EXPECT_TRUE(isComplete);
        EXPECT_EQ(MenuHistory::CurrentWindow(), match.window);
    }
}
