/*
 * Checks what the game does when the player's profile comes late, at the start or after a lost
 * connection. The tests hold the reply back with an empty one, bring the game into some state,
 * then set a real profile and mostly drop the connection so that the game asks again. The profile
 * must end the start without calling back a player who already seeks a match. If it names a
 * running match, the player is led to that table, or to the menu if he can't rejoin.
 */
#include "engine/store/Preferences.h"
#include "game/core/states/GameStateMachine.h"
#include "game/core/states/MainMenuState.h"
#include "game/core/states/MatchState.h"
#include "game/daily/LiveOpsIconView.h"
#include "game/data/rooms/RoomData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/net/NetworkService.h"
#include "game/table/MatchData.h"
#include "game/table/MatchStartConfig.h"
#include "tests/game/core/RunningGame.h"

#include <fmt/format.h>

namespace {

// Thinks for long about who is to play.
class SlowServer : public Host {
public:
    // The handler hands out the one result given here. The test keeps a copy of it and so decides
    // when the request is answered.
    explicit SlowServer(AsyncResult<WebAnswer> answer) : answer(std::move(answer)) {
        server.Answer("/v1/start-room", this, &SlowServer::StartRoom);
    }
    std::string Address() const { return server.Address("http") + "/"; }

private:
    AsyncResult<WebAnswer> StartRoom(const WebRequest&) { return answer; }

    AsyncResult<WebAnswer> answer;
    WebServer server{WebServerSettings{}};
};

// The first menu, in which the player is connected and waits for his profile.
struct ProfileArrivalTest : RunningGame {
    static NetworkService& Network() { return *Services::Get<NetworkService>(); }

    // A room id that isn't empty means that a match of his still runs. The 700 chips show whether
    // the profile has been taken over.
    static Json Profile(std::string_view roomId) {
        return Json::Parse(fmt::format(
            R"({{"code":0,"userId":"ana","userKey":"key-of-ana","token":"token-of-ana","dominoChipsAmount":700,)"
            R"("gamesAmount":{{"total":1}},"roomId":"{}"}})",
            roomId));
    }
    // Four seconds are well past the logo, so whatever the game still waits for after this is the
    // profile.
    void OpenMenuAndWait() {
        BeginAsAna();
        Run(0.3);
        Network().AppendMainServer("token-of-ana");
        Run(4);
    }
    // Begins and ends a match at once. What remains is the memory of its room, which a return
    // needs because the profile gives nothing but the id.
    static void RememberRoom() {
        RoomFromServerData room;
        room.name = "Hawaii";
        room.neededPlayersAmount = 4;
        MatchStartConfig::Room(room, DominoMatchType::AllFive).Begin(Data());
        MatchStartConfig::End(Data());
    }
};

}

TEST_F(ProfileArrivalTest, opens_the_menu_whatever_it_says_unless_a_match_still_runs) {
    // An empty reply means that the request is never answered, not that it fails.
    server.replies["profile"] = Json();
    OpenMenuAndWait();
    EXPECT_EQ(Hub().State(), GameState::WatingForProfile);
    EXPECT_FALSE(Hub().Booted());

    // A request that is lost with its connection is made again.
    server.replies["profile"] = Profile("");
    // The game would go on waiting for the first request, so the new reply is reached only by way
    // of a new connection.
    server.guest->Drop();
    Run(2);
    EXPECT_EQ(Hub().State(), GameState::MainMenu);
    EXPECT_TRUE(Hub().Booted());
    EXPECT_EQ(Data().User().dominoChipsAmount, 700u);
}

// Who has opened the store by then goes on from there.
TEST_F(ProfileArrivalTest, ends_the_start_whichever_screen_is_open) {
    server.replies["profile"] = Json();
    OpenMenuAndWait();
    MainMenuManager::I->info->OpenWindow(WindowType::Store);
    Run(1);
    // The open store changes the window alone. The start isn't over until the profile is there.
    EXPECT_EQ(Hub().State(), GameState::WatingForProfile);
    server.replies["profile"] = Profile("");
    server.guest->Drop();
    Run(3);
    EXPECT_EQ(Hub().State(), GameState::MainMenu);
    EXPECT_TRUE(Hub().Booted());
    // The end of the start must not put the usual first window over the one he has opened.
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::Store);
}

TEST_F(ProfileArrivalTest, calls_nobody_back_who_seeks_a_match_by_then) {
    const auto seekMatch = [] {
        MainManager::gStateMachine->Enter<MatchState>({MatchStartConfig::MatchType::ServerAllFive});
    };
    server.replies["profile"] = Json();
    OpenMenuAndWait();
    // Leaves the wait for the profile by entering a search. The profile then ends the start, but
    // the state has to stay with the search.
    seekMatch();
    server.replies["profile"] = Profile("");
    Run(5);
    EXPECT_EQ(Hub().State(), GameState::MatchMaking);
    EXPECT_TRUE(Hub().Booted());

    MainManager::gStateMachine->Enter<MainMenuState>({});
    while (Hub().State() != GameState::MainMenu) Run(0.02);
    // The menu is reached, but its load still waits for the rooms. When that ends it must not take
    // the player out of the new search.
    seekMatch(); // before the rooms are there
    Run(5);
    EXPECT_EQ(Hub().State(), GameState::MatchMaking);
}

// The server chooses his opponents, while the game finds that another match of his still runs.
TEST_F(ProfileArrivalTest, calls_nobody_back_who_waits_for_a_room_of_draw) {
    server.replies["profile"] = Json();
    OpenMenuAndWait();
    RememberRoom();
    const AsyncResult<WebAnswer> opponents;
    SlowServer slow(opponents);
    // Only the request for a room goes to the slow server. The usual address is put back as soon
    // as that has been sent, so the profile is still asked for at the usual place.
    const std::string usual =
        std::exchange(Services::Get<SettingsDataMock>()->actualServerUrl, slow.Address());
    MainManager::gStateMachine->Enter<MatchState>(MatchStartConfig::Room({}, DominoMatchType::Draw));
    Run(0.1);
    Services::Get<SettingsDataMock>()->actualServerUrl = usual;
    server.replies["profile"] = Profile("m1");
    server.guest->Drop();
    Run(3);
    // The profile names the match "m1", but he is already on his way to another one, so no return
    // may begin.
    EXPECT_FALSE(Network().returningToMatchFromStart);
    // An empty answer at last. The game then seats its own bots, and the match runs without the
    // network.
    opponents.Complete({});
    Run(10);
    EXPECT_EQ(Hub().State(), GameState::Game);
    EXPECT_FALSE(Data().Match().IsNetworkGame);
}

TEST_F(ProfileArrivalTest, leaves_nobody_waiting_for_a_match_that_he_cannot_rejoin) {
    // One profile names a match whose room was never remembered here, and the other reply is a
    // bare code without a profile. Both have to end in the menu.
    for (const Json& reply : {Profile("m1"), Json::Parse(R"({"code":5})")}) {
        server.replies["profile"] = reply;
        // Only the second pass finds a game running. It restarts it, and connects it by hand again
        // as the first pass did.
        if (MainManager::I) {
            Hub().Restart();
            Run(1.3);
            Network().AppendMainServer("token-of-ana");
            Run(4);
        } else {
            OpenMenuAndWait();
        }
        EXPECT_EQ(Hub().State(), GameState::MainMenu);
        EXPECT_TRUE(Hub().Booted());
        EXPECT_EQ(Scenes::PresentName(), "MainMenu");
    }
}

TEST_F(ProfileArrivalTest, brings_the_player_back_to_his_table) {
    server.replies["profile"] = Profile("m1");
    Begin();
    // Remembered before the profile comes: four seats and Hawaii are checked below, and the
    // profile itself names neither.
    RememberRoom();
    Services::Get<IDataService>()->User().SetServerTokenForOffline("token-of-ana");
    SmallServer table;
    // The address of the table is kept from the last run, and here it leads to a server that the
    // test controls.
    Preferences::SetText("gameServerUrl", table.Address());
    // Waits up to 8 seconds, but no longer than until the game connects, so that the table speaks
    // while the scene is still loading.
    for (int frame = 0; !table.guest && frame < 400; ++frame) Run(0.02);
    table.Say(R"({"code":131,"isPaused":false})");
    Run(3);
    // The message came before the scene was ready. The game must hold it back and still say "play"
    // first.
    EXPECT_EQ(table.TakeNames().front(), "play") << "the table was still being loaded";
    EXPECT_EQ(Scenes::PresentName(), "BoneGeneration");
    EXPECT_EQ(Hub().State(), GameState::Game);
    EXPECT_EQ(Data().Room().PlayersMin(), 4);
    EXPECT_EQ(Data().Room().GetCurrentRoomId(), "m1");
    EXPECT_EQ(Data().Room().SceneType, SceneType::Hawaii);
    EXPECT_TRUE(Network().returningToMatchFromStart);

    // The match is over for the server now, so the way to the menu must not lead back to the table
    // once more.
    server.replies["profile"] = Profile("").Set("level", 3); // he leaves before he has seen a tile
    Hub().LocalLoadMainMenu();
    Run(10);
    EXPECT_EQ(Hub().State(), GameState::MainMenu);
    EXPECT_TRUE(Scenes::Find<LiveOpsIconView>(true)->Object().IsActive()) << "the bonus of the day";
}
