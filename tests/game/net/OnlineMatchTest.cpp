#include "engine/store/Preferences.h"
#include "game/data/ChallengeData.h"
#include "game/data/ChooseRoomData.h"
#include "game/data/RoomData.h"
#include "game/data/RoomsCollection.h"
#include "server/GameServer.h"
#include "tests/game/net/CutLine.h"
#include "tests/game/net/PlayersGame.h"
#include "tests/server/ScriptedPlayer.h"

#include <algorithm>
#include <gmock/gmock.h>
#include <memory>

namespace {

constexpr const char* freeRoomForTwo = "zezeda-rirav-2";
constexpr const char* roomForTwo = "573586ead33b868bc1134654";
constexpr const char* roomForFour = "5e78ecf7ff6a7156cb891af4";
constexpr int chipsOfNewPlayer = 250;

// The game's client against the game's server.
class OnlineMatchTest : public testing::Test {
protected:
    OnlineMatchTest() {
        AddAllClasses();
        Screen::SetSize({1920, 1080});
        OpenGame();
        game->Register();
        EXPECT_TRUE(WaitUntil(5, [&] { return game->network.IsSignInComplete(); }));
    }

    void OpenGame() {
        game = std::make_unique<PlayersGame>(server->Address());
        game->hand->OnMyTurn.Add(&referee, &Referee::CompareTables);
    }
    // Without a goodbye. What it has kept on the phone is there again at the next start.
    void KillGame() {
        line->Cut();
        game.reset();
        folder.Restart();
    }

    template<class Condition>
    static bool WaitUntil(double seconds, Condition condition) {
        for (double time = 0; !condition(); time += 0.1) {
            if (time > seconds) return false;
            Frames::Run(0.1);
        }
        return true;
    }
    static void Wait(double seconds) {
        WaitUntil(seconds, [] { return false; });
    }

    void ComeToTable(const char* room) {
        ComeToTable([&] {
            ChooseRoomData choice;
            choice.SetTemplateId(room);
            game->network.ChooseRoom(choice);
        });
    }
    // The way to the table leads over the bad line.
    template<class Request>
    void ComeToTable(Request askForTable) {
        referee.laid.clear();
        Preferences::Remove("gameServerUrl");
        game->hand->winner.clear();
        game->hand->moves = game->hand->returns = 0;
        MainManager::I->SetState(GameState::MatchMaking);
        askForTable();
        ASSERT_TRUE(WaitUntil(10, [] { return !Preferences::Text("gameServerUrl").empty(); }));
        Preferences::SetText("gameServerUrl", line->Address());
    }
    // As the menu does when the profile names a room.
    void ReturnToTable() {
        game->SignIn();
        ASSERT_TRUE(WaitUntil(5, [&] { return !game->data.User().roomId.empty(); }));
        game->data.Room().SetCurrentRoomId(game->data.User().roomId);
        game->network.returningToMatchFromStart = true;
        game->network.AppendGameServer(true);
        Wait(0.5);
        Level::I->InitLevel();
        MainManager::I->SetState(GameState::Game);
    }
    void PlayToEnd() {
        ASSERT_TRUE(WaitUntil(3000, [&] { return !game->hand->winner.empty(); }));
        EXPECT_EQ(game->hand->missedTurns, 0);
        Wait(5); // she looks at the results
    }

    // The server's word on what the missions of the day have brought.
    int MissionChips() {
        int chips = 0;
        const auto count = [&chips](const WebResponse& reply) {
            const Json missions = Json::Parse(reply.text)["data"];
            for (const Json& mission : missions.Elements()) {
                if (mission["isClaimed"].Truth()) chips += mission["reward"]["dominoChipsAmount"].Whole();
            }
        };
        game->network.SendToMainSocket("dailyMissions", {}, {&*game, count});
        Wait(2);
        return chips;
    }

    // Knows the table from the server's own file.
    struct Referee : Host {
        explicit Referee(OnlineMatchTest& test) : test(test) {
            test.line->OnMove.Add(this, &Referee::NoteMove);
        }

        void NoteMove(const Json& request) {
            TurnDescription move;
            EXPECT_TRUE(request.To(move));
            laid.push_back(move.tableBone.bone);
        }
        void CompareTables() {
            const ServerStore store(test.folder.path / "server");
            const MatchData& seen = test.game->data.Match();
            TableState table;
            const std::string& roomId = test.game->data.Room().GetCurrentRoomId();
            const StoredValues::Value* kept = store.tables.Find(roomId);
            ASSERT_TRUE(kept && Json::Read(std::get<std::string>(*kept), table));
            EXPECT_EQ(seen.table.Train(), table.match.table.Train());
            EXPECT_THAT(seen.boneyard, testing::UnorderedElementsAreArray(table.match.boneyard));
            ASSERT_EQ(seen.players.size(), table.match.players.size());
            for (std::size_t seat = 0; seat < seen.players.size(); ++seat) {
                const SimplePlayerInfo& player = table.match.players[seat];
                EXPECT_THAT(seen.players[seat].bones, testing::UnorderedElementsAreArray(player.bones));
                EXPECT_EQ(seen.players[seat].statisticsPoints, player.statisticsPoints);
            }
            FindLaidTiles(table.match.table.Train());
        }
        void FindLaidTiles(const std::vector<TableBoneDescription>& train) {
            const auto isThere = [&](const Bone& bone) {
                return std::ranges::find(train, bone, &TableBoneDescription::bone) != train.end();
            };
            const bool isNewRound = !std::ranges::all_of(lastTrain, isThere, &TableBoneDescription::bone);
            if (isNewRound) laid.clear();
            EXPECT_TRUE(std::ranges::all_of(laid, isThere));
            lastTrain = train;
        }

        OnlineMatchTest& test;
        std::vector<Bone> laid; // by the player in this round
        std::vector<TableBoneDescription> lastTrain;
    };

private:
    const bool isStepped = (Clock::UseSteps(), true); // before all that tells the time

protected:
    DataFolder folder;
    Own<GameServer> server = Make<GameServer>(GameServerSettings{.data = folder.path / "server"});
    Own<CutLine> line = Make<CutLine>(server->Address());
    Referee referee{*this};
    std::unique_ptr<PlayersGame> game;
};

}

TEST_F(OnlineMatchTest, a_new_guest_plays_to_the_end_and_is_paid) {
    const UserData& user = game->data.User();
    ASSERT_TRUE(
        WaitUntil(5, [&] { return !game->data.RoomsCollection().CurrentRoomFromServerData().empty(); }));
    EXPECT_EQ(user.dominoChipsAmount, chipsOfNewPlayer);
    int chips = chipsOfNewPlayer;
    for (const char* room : {roomForTwo, roomForFour}) {
        ComeToTable(room);
        PlayToEnd();
        EXPECT_GT(game->hand->moves, 2);
        const std::size_t seats = room == roomForTwo ? 2 : 4;
        EXPECT_EQ(game->data.Match().players.size(), seats);
        const bool hasWon = game->hand->winner == user.userId;
        chips += hasWon ? 90 * static_cast<int>(seats) - 100 : -100;
        game->network.UpdateProfile();
        Wait(2);
        EXPECT_EQ(user.dominoChipsAmount, chips + MissionChips());
        EXPECT_EQ(user.roomId, "");
    }
}

TEST_F(OnlineMatchTest, two_players_meet_at_one_table) {
    for (const char* room : {roomForTwo, roomForFour}) {
        const Own<ScriptedPlayer> other = Make<ScriptedPlayer>(server->Address());
        other->SignIn("register/guest?userName=Rui");
        ASSERT_TRUE(WaitUntil(5, [&] { return other->main && other->main->IsOpen(); }));
        other->Ask("chooseRoom", Json::Object().Add("templateId", room));
        ComeToTable(room);
        PlayToEnd();
        EXPECT_EQ(other->Heard("matchEnd")["winnerId"].Text(), game->hand->winner);
        EXPECT_GT(other->moves, 2);
    }
}

TEST_F(OnlineMatchTest, friends_play_whoever_of_them_asks) {
    game->Register("facebook", "f1");
    const UserData& user = game->data.User();
    ASSERT_TRUE(WaitUntil(5, [&] { return user.IsFacebookSignIn() && game->network.IsSignInComplete(); }));
    const Own<ScriptedPlayer> other = Make<ScriptedPlayer>(server->Address());
    other->SignIn("signin/facebook/f2?userName=Rui");
    ASSERT_TRUE(WaitUntil(5, [&] { return other->main && other->main->IsOpen(); }));
    const auto playToEnd = [&] {
        PlayToEnd();
        EXPECT_EQ(other->Heard("matchEnd")["winnerId"].Text(), game->hand->winner);
        EXPECT_GT(game->hand->moves, 2);
    };

    game->CloseTable();
    other->Ask("challenge", Json::Object()
                                .Add("templateId", roomForTwo)
                                .Add("friendId", user.userId)
                                .Add("friendKey", SocialWrapperBase::GetUserKey()));
    ASSERT_TRUE(WaitUntil(5, [&] { return game->data.Challenge().challengerId == other->id; }));
    game->OpenTable();
    ComeToTable([&] { game->network.JoinInvite(true); });
    ASSERT_TRUE(WaitUntil(5, [&] { return other->HasHeard("challengeAccepted"); }));
    other->Ask("challengeJoin", Json::Object().Add("roomId", other->room["roomId"]).Add("tableIndex", 0));
    playToEnd();

    other->pushes.clear();
    ComeToTable([&] {
        game->data.Challenge().challengerId = user.userId;
        game->network.ChallengeFriend(roomForTwo, other->id, other->key, "Rui");
        ASSERT_TRUE(WaitUntil(5, [&] { return other->HasHeard("challengeFriend"); }));
        other->Ask("challengeAnswer", Json::Object()
                                          .Add("templateId", roomForTwo)
                                          .Add("challengerId", user.userId)
                                          .Add("challengerKey", SocialWrapperBase::GetUserKey())
                                          .Add("answer", 1));
    });
    game->network.OnMatchMakingOpened();
    playToEnd();
}

// Whatever he was doing then.
TEST_F(OnlineMatchTest, a_player_whose_game_was_killed_returns_to_his_match) {
    constexpr int messagesBetweenKills = 25;
    for (int message = 10; message < 80; message += messagesBetweenKills) {
        SCOPED_TRACE(fmt::format("killed at message {}", message));
        Random::Seed(1);
        line->CutAt(message, false);
        ComeToTable(freeRoomForTwo);
        ASSERT_TRUE(WaitUntil(3000, [&] { return line->WasCut(); }));
        KillGame();

        OpenGame();
        ReturnToTable();
        PlayToEnd();
    }
}

// The same match again and again, with the line cut at another message each time.
TEST_F(OnlineMatchTest, no_lost_message_costs_a_move) {
    constexpr int messagesBetweenCuts = 20; // with 1 all are tried, in some minutes
    int returns = 0;
    for (int message = 4; message == 4 || line->WasCut(); message += messagesBetweenCuts) {
        for (const bool isLost : {false, true}) {
            SCOPED_TRACE(fmt::format("message {} is {}", message, isLost ? "lost" : "the last one"));
            Random::Seed(1);
            line->CutAt(message, isLost);
            ComeToTable(freeRoomForTwo);
            PlayToEnd();
            if (HasFailure()) return;
            returns += game->hand->returns;
        }
    }
    EXPECT_GT(returns, 0);
}
