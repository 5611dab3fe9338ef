/*
 * Checks how a search for a match turns into a running one, for each entrance: bots, a friend's
 * challenge, a room of the player's choice, a return, a tournament and the tutorial. The tests
 * prepare the shared game data, start a load through the hub and let game time run in small steps.
 * A match against bots begins by itself after some seconds, while one on the server stays in
 * matchmaking until the start signal comes. The last tests cover which room is picked by wager,
 * games played and theme.
 */
#include "engine/ui/GroupOpacity.h"
#include "game/core/TableEntrance.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/match/level/Level.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/menu/search/MatchmakingWindowTab.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "tests/game/core/RunningGame.h"
#include "tests/game/table/SetMatch.h"

#include <gmock/gmock.h>

namespace {

// Two players, 150 points and a doubled prize unless a test says otherwise. The id and the wager
// tell the rooms apart in the choices below.
RoomFromServerData Room(const char* id, const char* name, int wager, int players = 2) {
    RoomFromServerData room;
    room._id = id;
    room.name = name;
    Set(room.wager, wager);
    room.neededPlayersAmount = players;
    room.pointsToWinAmount = 150;
    Set(room.prizeMultiplier, 2);
    return room;
}

// Opens the menu before it writes the user, so each test begins as "ana" with 1000 chips whatever
// the start has stored.
struct MatchLoadTest : RunningGame {
    MatchLoadTest() {
        OpenMenu();
        Data().User().userId = "ana";
        Data().User().dominoChipsAmount = 1000;
    }
    // Plays in steps of 0.1 seconds and counts them, so the result is exact to about one step. If
    // no match begins it returns at least the limit, which lets a test prove that nothing
    // happened.
    static double SecondsUntilMatch(double longest = 20) {
        double seconds = 0;
        for (; Hub().State() != GameState::Game && seconds < longest; seconds += 0.1) Run(0.1);
        return seconds;
    }
    static std::vector<RoomFromServerData>& Rooms() {
        return Data().RoomsCollection().RoomFromServerDataTwoPlayers;
    }
    static NetworkService& Network() { return *Services::Get<NetworkService>(); }
};

}

// Both passes use the same stakes, and only the game and the time it takes differ. With the
// tolerance, All Five may take from 4.8 to 6.2 seconds and Draw from 6.8 to 8.2.
TEST_F(MatchLoadTest, against_bots_begins_when_the_stakes_have_flown) {
    OfflineRoomData& room = Data().OfflineRoom();
    Set(room.prizeMultiplier, 1.5f);
    Set(room.Bet, 200);
    Set(room.wager, 200);
    Set(room.PlayersMin(), 3);
    for (const auto& [game, seconds] :
         {std::pair(DominoMatchType::AllFive, 5.0), {DominoMatchType::Draw, 7.0}}) {
        Set(room.DominoType(), game);
        // The pass before has taken its stake, so the chips are set anew for the 800 below to hold
        // again.
        Data().User().dominoChipsAmount = 1000;
        Hub().LoadGameSceneLocal(3);
        EXPECT_EQ(Hub().State(), GameState::MatchMaking);
        // 1.5 times three players is 4.5, and a match against bots shows it cut down to 4.
        EXPECT_EQ(Matchmaking().CurrentSearch().prize, 4);
        EXPECT_NEAR(SecondsUntilMatch(), seconds + 0.5, 0.7) << "opponents take one second or two";
        // The stake of 200 has left the 1000 chips by the time the match begins.
        EXPECT_EQ(Data().User().dominoChipsAmount, 800u);
        EXPECT_EQ(Level::I->Players.size(), 3u);
        EXPECT_FALSE(Matchmaking().Object().IsActive());
    }
    // A stake of 200 against 50 chips has to stop at zero. The amount is unsigned, so a plain
    // subtraction would wrap round to a huge number.
    Data().User().dominoChipsAmount = 50;
    Hub().LoadGameSceneLocal(3);
    Run(8);
    EXPECT_EQ(Data().User().dominoChipsAmount, 0u) << "nobody owes chips";
}

TEST_F(MatchLoadTest, with_a_friend_waits_for_the_servers_table) {
    MatchStartConfig match = MatchStartConfig::Challenge({});
    match.room.prizeMultiplier = 1.5f;
    match.Begin(Data());
    RoomData& room = Data().Room();
    Hub().LoadGameSceneChallenge(room);
    EXPECT_EQ(room.PlayersMin(), 2);
    // Two players at 1.5 each.
    EXPECT_EQ(Matchmaking().CurrentSearch().prize, 3);
    EXPECT_TRUE(Matchmaking().CurrentSearch().isChallenge);
    // About as long as a match of All Five against bots needs to begin, so still being in
    // matchmaking shows that this search doesn't start by its own clock.
    Run(5);
    EXPECT_EQ(Scenes::PresentName(), "BoneGeneration");
    EXPECT_EQ(Hub().State(), GameState::MatchMaking);

    // The seats are filled before the signal, as the match begins with the players that the data
    // holds at that moment.
    Data().Match().players.resize(2);
    Network().OnMatchStart.Raise(true, false);
    Run(0.1);
    EXPECT_EQ(Hub().State(), GameState::Game);
    EXPECT_TRUE(Level::I->IsNetworkGameStarted);
    EXPECT_TRUE(Hub().isProfileUpdated);
    // The start has used up the flag. If it stayed set, it could begin the next search at once.
    EXPECT_FALSE(Matchmaking().matchStart);
}

TEST_F(MatchLoadTest, in_a_room_of_the_players_choice_waits_for_it_too) {
    RoomFromServerData room;
    room.prizeMultiplier = 1.5f;
    MatchStartConfig::Room(room, DominoMatchType::AllFive).Begin(Data());
    Hub().StartMatchServer(Data().Room(), {});
    EXPECT_EQ(Matchmaking().CurrentSearch().prize, 3);
    EXPECT_FALSE(Matchmaking().CurrentSearch().isChallenge);
    Run(2);
    EXPECT_EQ(Hub().State(), GameState::MatchMaking);
    Data().Match().players.resize(2);
    // Sets the flag of the window directly where the challenge above raised the network event.
    // Either one ends the wait within a tenth of a second.
    Matchmaking().matchStart = true;
    Run(0.1);
    EXPECT_EQ(Hub().State(), GameState::Game);
}

// Goes through three ends in turn: the connection breaks during a search, a search is asked for
// without one, and the player stops a search against bots.
TEST_F(MatchLoadTest, ends_with_the_connection_or_when_the_player_has_enough) {
    RoomData& room = Data().Room();
    const auto isTold = [] {
        return DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::WarningNoInternet);
    };
    Services::Get<SettingsDataMock>()->actualServerUrl.clear(); // a lost connection stays lost
    Set(Data().Match().IsChallenge, true);
    Hub().LoadGameSceneChallenge(room);
    Run(1);
    LoseConnection();
    Run(3.1);
    EXPECT_TRUE(isTold());
    // A start that comes after the search was given up must not pull the player into a match.
    Matchmaking().matchStart = true;
    Run(1);
    EXPECT_NE(Hub().State(), GameState::Game);

    // There is no use in trying without a connection.
    Scenes::Load("MainMenu");
    Run(1);
    Hub().LoadGameSceneChallenge(room);
    Run(1);
    EXPECT_EQ(Scenes::PresentName(), "MainMenu");
    EXPECT_TRUE(isTold());

    // Takes back the loss and leaves time to settle, so that the last part tests only the stop and
    // not the connection.
    Hub().SetLostConnectionMain(false);
    Run(6);
    Hub().LoadGameSceneLocal(2);
    Run(1);
    Hub().StopLoadGameScene();
    // The search would have ended within this time by itself. The helper leaves its loop before
    // the limit only when a match begins, so reaching ten means that the stop held.
    EXPECT_GE(SecondsUntilMatch(10), 10);
}

// Only the scene is given for the return. The type of the match and the two seats come out as the
// defaults checked at the end.
TEST_F(MatchLoadTest, leads_back_to_a_running_match) {
    MatchStartConfig::Return({.sceneName = "Hawaii"}).Begin(Data());
    RoomData& room = Data().Room();
    Hub().LoadGameSceneFast(room);
    EXPECT_EQ(Hub().State(), GameState::LoadingFastGame);
    // Far shorter than a search, since the players of a running match need not be found again.
    Run(0.2);
    EXPECT_EQ(Hub().State(), GameState::Game);
    EXPECT_TRUE(Data().Match().IsNetworkGame);
    EXPECT_EQ(Data().Match().MatchConfig->matchType, MatchStartConfig::MatchType::ServerAllFive);
    EXPECT_EQ(room.PlayersMax(), 2);
}

TEST_F(MatchLoadTest, of_a_tournament_leads_over_its_lobby) {
    MatchStartConfig::Tournament(Room("t", "Regalis", 10000, 8)).Begin(Data());
    Hub().LoadGameSceneTournament(Data().Room());
    Run(0.6);
    EXPECT_EQ(Hub().State(), GameState::TournamentsLobby);
    // The table is already loaded beneath the lobby, so its display has to be hidden until the
    // match itself begins.
    const GroupOpacity& hud = GroupOpacity::Of(*Level::I->Object().Find("hud"));
    EXPECT_EQ(hud.opacity, 0);

    const Ref<SceneObject> lobby = &SceneObject::New("lobby");
    Hub().LoadTournamentMatch(lobby);
    EXPECT_TRUE(Matchmaking().Object().IsActive());
    Run(5);
    EXPECT_FALSE(Matchmaking().Object().IsActive());
    EXPECT_EQ(hud.opacity, 1);
    // The lobby is destroyed and not just hidden, which empties the reference to it.
    EXPECT_FALSE(lobby);
}

// And from there into the first match on the server, once.
TEST_F(MatchLoadTest, of_the_tutorial_gives_chips_also_without_a_server) {
    Hub().LoadGameSceneTutorial();
    Run(7);
    EXPECT_EQ(Hub().State(), GameState::Game);
    EXPECT_EQ(Data().OfflineRoom().WinScore, 50);
    EXPECT_EQ(Data().User().dominoChipsAmount, 1000u);

    // The room for four must be passed over although it stands in the list for two. Of the two
    // free ones the later is taken, so being first doesn't decide.
    Rooms() = {Room("4", "Hawaii", 10, 4), Room("a", "Sports Bar", 0), Room("b", "Zozudo Ruvizi", 0)};
    LoseConnection();
    Hub().OnTutorialPassed();
    // The 1000 chips from before and 1000 for the tutorial, given although the connection is
    // already lost.
    EXPECT_EQ(Data().User().dominoChipsAmount, 2000u);
    EXPECT_EQ(Data().Tutorial().DominoChipsForTutorial.Earned("ana"), 2000);
    EXPECT_EQ(Data().RoomsCollection().chooseRoomData.TemplateId(), "b");
    EXPECT_EQ(Data().RoomsCollection().chooseRoomData.token, "token-of-ana");
    EXPECT_EQ(Data().Room().sceneName, "Zozudo Ruvizi");
    EXPECT_EQ(Data().Room().winPoints, 150);
    Run(0.1);
    // Passing the tutorial a second time must leave the record of what was earned as it is.
    Hub().OnTutorialPassed();
    EXPECT_EQ(Data().Tutorial().DominoChipsForTutorial.Earned("ana"), 2000);
    // The room was chosen, but without a connection no match can follow, so the player ends in the
    // menu.
    Run(4);
    EXPECT_EQ(Scenes::PresentName(), "MainMenu");
}

// Somebody with no games yet gets a fixed theme, whatever he could afford. Others get a room by
// their chips, and Zozudo Ruvizi if the list offers nothing they can pay.
TEST_F(MatchLoadTest, finds_the_best_room_that_the_player_can_afford) {
    // Not in order of wager: 500 stands before 300. The walk through the list ends at the first
    // room that is too expensive.
    const std::vector<RoomFromServerData> all = {Room("0", "Zozudo Ruvizi", 0), Room("1", "Sports Bar", 100),
                                                 Room("2", "Hawaii", 500), Room("3", "Regalis", 300)};
    struct Case {
        std::vector<RoomFromServerData> rooms;
        int games;
        std::uint64_t chips;
        bool isZezedaRirav;
        SceneType best;
    };
    for (const Case& c :
         {Case{all, 5, 200, false, SceneType::SportsBar}, // the fourth one is never reached
          Case{all, 5, 50, true, SceneType::ZozudoRuvizi}, Case{all, 0, 9000, false, SceneType::ZozudoRuvizi},
          Case{all, 0, 0, true, SceneType::ZezedaRirav}, Case{{}, 5, 9000, true, SceneType::ZozudoRuvizi},
          Case{{all[2]}, 5, 50, true, SceneType::ZozudoRuvizi}}) {
        Rooms() = c.rooms;
        Data().User().gamesAmount.total = c.games;
        Data().User().dominoChipsAmount = c.chips;
        Data().RemoteConfig().IsZezedaRiravByDefault = c.isZezedaRirav;
        EXPECT_EQ(Hub().GetBestRoom(), c.best);
    }
}

// A room counts only if it is meant for two, whichever list it stands in. Hawaii exists here for
// four alone, so the search takes Sports Bar instead.
TEST_F(MatchLoadTest, takes_another_room_for_two_where_the_theme_is_missing) {
    RoomData& room = Data().Room();
    Set(room.sceneName, "Regalis");
    for (const std::vector<RoomFromServerData>& rooms :
         {std::vector<RoomFromServerData>(), {Room("4", "Hawaii", 10, 4)}}) {
        Rooms() = rooms;
        Hub().SetupRoomBySceneType(SceneType::Hawaii);
        EXPECT_EQ(room.sceneName, "Regalis") << "without any it stays";
    }
    Rooms() = {Room("4", "Hawaii", 10, 4), Room("a", "Sports Bar", 0)};
    Hub().SetupRoomBySceneType(SceneType::Hawaii);
    EXPECT_EQ(room.sceneName, "Sports Bar");
    // Name and type have to change together, or the table would be loaded with one theme and
    // treated as another.
    EXPECT_EQ(room.SceneType, SceneType::SportsBar);
}
