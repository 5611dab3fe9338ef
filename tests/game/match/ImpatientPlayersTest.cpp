// Whole matches with an impatient finger beside the sensible moves, and with lines that break, servers that
// go and games that are killed. What the player sees has to be what his game knows and, online, what the
// server knows.
//
// Each kind of match is played once. In build/debug this plays 200 of each:
//
//     PIPWRIGHT_MATCHES=200 ./tests --gtest_filter='*ImpatientPlayers*'
//
// With GTEST_TOTAL_SHARDS=4 and a GTEST_SHARD_INDEX from 0 to 3 it plays a quarter of them, so that four
// cores can share the work.
//
// The number at the end of a test's name is its seed: the same match is played again under the same name.
#include "engine/scene/EnumNames.h"
#include "engine/scene/Random.h"
#include "game/core/MatchAlone.h"
#include "game/core/TableEntrance.h"
#include "game/core/states/GameStateMachine.h"
#include "game/core/states/MatchState.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "tests/game/match/RestlessFinger.h"
#include "tests/game/net/OnlineGame.h"

#include <cstdlib>

namespace {

// Against bots right from the start, in a room of Draw or Block whose result the server books, or on the
// server.
enum class Way { Alone, Room, Online };

enum class Mishap { None, LineCut, ServerGone, GameKilled, Count };

struct Kind {
    DominoMatchType game;
    int players;
    Way way = Way::Alone;
};
struct Plan {
    Kind kind;
    Mishap mishap;
    int seed;
};

std::vector<Plan> Plans() {
    using enum DominoMatchType;
    constexpr Kind kinds[] = {
        {AllFive, 2, Way::Online},
        {AllFive, 4, Way::Online},
        {AllFive, 2},
        {AllFive, 4},
        {Draw, 2, Way::Room},
        {Draw, 4, Way::Room},
        {Draw, 2},
        {Draw, 4},
        {Block, 2},
        {Block, 4},
        {Block, 2, Way::Room},
        {Block, 4, Way::Room},
    };
    const char* wanted = std::getenv("PIPWRIGHT_MATCHES");
    const int count = wanted ? std::atoi(wanted) : 1;
    std::vector<Plan> plans;
    int number = 0;
    for (const Kind& kind : kinds) {
        for (int seed = 1; seed <= count; ++seed) {
            const int mishap = (number + seed) % static_cast<int>(Mishap::Count);
            plans.push_back({kind, static_cast<Mishap>(mishap), seed});
        }
        ++number;
    }
    return plans;
}

std::string NameOf(const testing::TestParamInfo<Plan>& test) {
    const Kind& kind = test.param.kind;
    return fmt::format("{}_of_{}_{}_{}", EnumNames<DominoMatchType>::Of(kind.game), kind.players,
                       EnumNames<Way>::Of(kind.way), test.param.seed);
}

class ImpatientPlayersTest : public OnlineGame, public testing::WithParamInterface<Plan> {
protected:
    static constexpr double longestSilence = 40; // a player who plays has to wait for less

    static const Kind& WhatIsPlayed() { return GetParam().kind; }

    void SitDown() {
        WhatIsPlayed().way == Way::Room ? SitInRoom() : SitAtOnce();
        finger = Make<RestlessFinger>(RandomDeeds(static_cast<unsigned>(GetParam().seed)));
    }
    void SitAtOnce() {
        OpenGame();
        const AsyncResult<> hasBegun;
        const auto& [game, players, way] = WhatIsPlayed();
        Routines::StartFree(MatchAlone::Begin({game, players, way == Way::Online}, hasBegun));
        ASSERT_TRUE(WaitUntil(60, [=] { return !hasBegun.IsPending(); }));
    }
    void SitInRoom() {
        Own<ScriptedPlayer> me = Make<ScriptedPlayer>(server->Address());
        me->SignIn("register/guest?userName=Ana");
        OpenMenu(std::move(me));
        Data().RoomsCollection().SetPlayerCount(WhatIsPlayed().players);
        const RoomFromServerData room = Data().RoomsCollection().CurrentRoomFromServerData().at(0);
        MainManager::gStateMachine->Enter<MatchState>(MatchStartConfig::Room(room, WhatIsPlayed().game));
        ASSERT_TRUE(WaitUntil(40, [] { return MainManager::PresentState() == GameState::Game; }));
    }

    // Until so many turns have been seen, or the match is over.
    void Play(int turns) {
        const auto isOver = [&] { return referee.turns >= turns || (Level::I && Level::I->VictoryScreen); };
        const auto isStuck = [&] { return referee.SecondsOfSilence() > longestSilence; };
        WaitUntil(3600, [&] { return isOver() || isStuck() || HasFailure(); });
        EXPECT_TRUE(isOver() || HasFailure()) << "nothing happens any more: " << Referee::Describe();
        if (HasFailure()) Log::Info("The last deeds:\n{}", finger->LastDeeds(10));
    }
    void PlayToEnd() { Play(100000); }

    void Suffer(Mishap mishap) {
        switch (mishap) {
        case Mishap::LineCut: line->CutAt(1 + GetParam().seed % 5, GetParam().seed % 2 == 0); break;
        case Mishap::ServerGone: RestartServer(GetParam().seed % 12); break;
        case Mishap::GameKilled:
            finger = nullptr;
            KillGame();
            if (WhatIsPlayed().way != Way::Online) return SitDown(); // at another table: that one is gone
            OpenGame();
            finger = Make<RestlessFinger>(RandomDeeds(static_cast<unsigned>(GetParam().seed)));
            break;
        default: break;
        }
    }
    void RestartServer(double seconds) {
        const int port = server->Port();
        server = nullptr;
        laid.clear(); // it may not have come to the last one
        Wait(seconds);
        server = Make<GameServer>(GameServerSettings{.data = folder.path / "server", .port = port});
    }

    void CompareResults() const {
        const MatchData& seen = Data().Match();
        ASSERT_FALSE(seen.gameWinnerId.empty());
        if (WhatIsPlayed().way != Way::Online) return;
        const TableState table = ServersTable();
        EXPECT_EQ(seen.gameWinnerId, table.match.gameWinnerId);
        for (std::size_t seat = 0; seat < seen.players.size(); ++seat) {
            EXPECT_EQ(seen.players[seat].statisticsPoints, table.match.players.at(seat).statisticsPoints);
        }
    }

    Own<RestlessFinger> finger;
};

}

TEST_P(ImpatientPlayersTest, see_the_table_as_it_is) {
    const int seed = GetParam().seed;
    Random::Seed(static_cast<std::uint64_t>(seed));
    SitDown();
    if (HasFatalFailure()) return;
    Play(2 + seed % 9);
    if (HasFailure()) return;
    if (!Level::I->VictoryScreen) Suffer(GetParam().mishap);
    PlayToEnd();
    if (!HasFailure()) CompareResults();
}

INSTANTIATE_TEST_SUITE_P(Matches, ImpatientPlayersTest, testing::ValuesIn(Plans()), &NameOf);
