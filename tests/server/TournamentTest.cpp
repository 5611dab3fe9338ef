#include "tests/server/ServerTest.h"

#include <algorithm>

namespace {

using Players = std::vector<Own<ScriptedPlayer>>;

class TournamentTest : public ServerTest {
protected:
    static constexpr const char* tournament = "sports-bar-8";
    static constexpr int stake = 500;
    static constexpr int prize = 8 * stake;
    static constexpr int startChips = 2000;

    Players RichGuests(int count) {
        Players players;
        for (int i = 0; i < count; ++i) {
            players.push_back(Guest(fmt::format("Player{}", i)));
            const Json gift = Json::Object()
                                  .Add("type", "dominoChips")
                                  .Add("amount", startChips - Chips(*players.back()))
                                  .Add("reason", "debug");
            Ask(*players.back(), "winThing", gift);
        }
        return players;
    }
    static void Enter(ScriptedPlayer& player) {
        player.pushes.clear();
        Choose(player, tournament);
        player.Ask("readyToStartTournament");
    }
    static bool HasWon(const ScriptedPlayer& player) { return player.HasHeard("tournamentWin"); }
    static bool IsOut(const ScriptedPlayer& player) {
        const Json& end = player.Heard("matchEnd");
        return !end.IsMissing() && end["winnerId"].Text() != player.id;
    }
    static bool PlayToEnd(const Players& players) {
        return WaitUntil(20000, [&] {
            return std::ranges::all_of(players,
                                       [](const auto& player) { return HasWon(*player) || IsOut(*player); });
        });
    }
    static void ExpectPaid(const Players& players) {
        for (const auto& player : players) {
            EXPECT_EQ(Chips(*player), startChips - stake + (HasWon(*player) ? prize : 0));
            EXPECT_EQ(Ask(*player, "profile")["roomId"].Text(), "");
        }
    }
};

}

TEST_F(TournamentTest, one_of_eight_wins_all_wagers) {
    const Players players = RichGuests(8);
    for (const auto& player : players) Enter(*player);
    ASSERT_TRUE(PlayToEnd(players));
    EXPECT_EQ(std::ranges::count_if(players, [](const auto& player) { return HasWon(*player); }), 1);
    ExpectPaid(players);
}

TEST_F(TournamentTest, bots_take_the_free_seats) {
    const Players players = RichGuests(1);
    Enter(*players[0]);
    ASSERT_TRUE(PlayToEnd(players));
    ExpectPaid(players);
}
