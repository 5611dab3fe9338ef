/*
 * Plays whole tournaments of eight seats with scripted players against a real server, on a stepped
 * clock that lets thousands of seconds pass quickly. Guests get the same number of chips, enter
 * one after the other, and are then judged by the pushes they have heard and by their chips and
 * profile. Bots take the seats that stay free. The tests differ in when and how somebody leaves,
 * loses a line or is late, and in whether the server restarts. Enter has to come before the
 * helpers that read pushes, as it clears what was heard before.
 */
#include "tests/LogLines.h"
#include "tests/server/ServerTest.h"

#include <algorithm>
#include <set>

namespace {

using Players = std::vector<Own<ScriptedPlayer>>;

class TournamentTest : public ServerTest {
protected:
    static constexpr const char* tournament = "sports-bar-8";
    static constexpr int stake = 500;
    // It stays the same when bots hold some of the seats: 8 * 500 = 4000.
    static constexpr int prize = 8 * stake;
    static constexpr int startChips = 2000;

    Players RichGuests(int count) {
        Players players;
        for (int i = 0; i < count; ++i) {
            ScriptedPlayer& player = *players.emplace_back(Guest(fmt::format("Player{}", i)));
            // The gift is the difference to 2000, so the sums below hold whatever a guest begins
            // with. One who had 600 would get 1400.
            const Json gift = Json::Object()
                                  .Add("type", "dominoChips")
                                  .Add("amount", startChips - Chips(player))
                                  .Add("reason", "debug");
            Ask(player, "winThing", gift);
            player.Start(player.StayOnline());
        }
        return players;
    }
    static void Enter(ScriptedPlayer& player) {
        // What he heard in an earlier tournament would otherwise count for this one, as when the
        // champion enters again.
        player.pushes.clear();
        player.isAtBracket = true;
        Choose(player, tournament);
        // Sent over the player himself and not over the fixture's Ask, so nobody waits for a reply
        // here.
        player.Ask("readyToStartTournament");
    }
    Players Enter(int count) {
        // They are all signed in and given their chips before the first one enters, since both
        // take time on the clock and the bracket would fill up with bots meanwhile.
        Players players = RichGuests(count);
        for (const auto& player : players) Enter(*player);
        return players;
    }

    static bool HasWon(const ScriptedPlayer& player) { return player.HasHeard("tournamentWin"); }
    // A player is done when he has won it all or when a match ended with another winner. A match
    // that he won himself leaves him in. Without the check for a missing end, whoever has heard of
    // none would count as out, since an empty winner is not his id either.
    static bool IsDone(const ScriptedPlayer& player) {
        const Json& end = player.Heard("matchEnd");
        return HasWon(player) || (!end.IsMissing() && end["winnerId"].Text() != player.id);
    }
    static bool AreDone(const Players& players) {
        return std::ranges::all_of(players, [](const auto& player) { return IsDone(*player); });
    }
    static void ExpectPaid(ScriptedPlayer& player) {
        // He may just be signing in again, and the questions below need his line.
        ASSERT_TRUE(WaitUntil(10, [&] { return player.main->IsOpen(); }));
        // A loser has 2000 - 500 = 1500 left, the winner 1500 + 4000 = 5500.
        EXPECT_EQ(Chips(player), startChips - stake + (HasWon(player) ? prize : 0));
        EXPECT_EQ(Ask(player, "profile")["roomId"].Text(), "") << "he has nowhere to return to";
    }

    // Something happens as soon as one of them has heard something of a kind for the first time in a round.
    template<class Disturb>
    void PlayDisturbed(Disturb disturb) {
        const Players players = Enter(8);
        // Each entry joins the number of matches that a player has finished with the push he heard
        // last, as "1 turnStart". The same push is thus new again in the next round, but not when
        // a second player hears it in the same one.
        std::set<std::string> steps;
        ASSERT_TRUE(WaitUntil(50000, [&] {
            for (const auto& player : players) {
                if (player->pushes.empty()) continue;
                // Only the newest push is looked at, once in 0.05 seconds, so one that is followed
                // at once by another may be passed over.
                const std::string& heard = player->pushes.back().name;
                const bool isNew =
                    steps.insert(fmt::format("{} {}", CountOf(*player, "matchEnd"), heard)).second;
                if (isNew) disturb(*player);
            }
            return AreDone(players);
        }));
        // Shows that there were enough disturbances for the test to mean something.
        EXPECT_GT(steps.size(), 20);
        Wait(5); // until all have signed in again
        EXPECT_EQ(std::ranges::count_if(players, [](const auto& player) { return HasWon(*player); }), 1);
        for (const auto& player : players) ExpectPaid(*player);
    }

    // Who sits at a table of the bracket, as a player's game was told last.
    static std::vector<std::string> NamesAt(const ScriptedPlayer& player, int place) {
        std::vector<std::string> names;
        // Searched from the end, since not each push has tables and the newest one that does is
        // right. Places 0 to 3 are the first round, 4 and 5 the second, and 6 is the final.
        const auto told = std::ranges::find_if(player.pushes.rbegin(), player.pushes.rend(),
                                               [](const Json& push) { return push.Has("tables"); });
        if (told == player.pushes.rend()) return names;
        for (const Json& each : (*told)["tables"][place]["players"].Elements())
            names.push_back(each["firstName"].Text());
        return names;
    }
    static int CountSeated(const ScriptedPlayer& player) {
        std::size_t count = 0;
        // Only the first round, where each one sits once. Who goes on has a seat at a later table
        // too and would count twice.
        for (int place = 0; place < 4; ++place) count += NamesAt(player, place).size();
        return static_cast<int>(count);
    }
    static std::int64_t CountOf(const ScriptedPlayer& player, std::string_view what) {
        return std::ranges::count(player.pushes, what, &ScriptedPlayer::Push::name);
    }
};

}

TEST_F(TournamentTest, one_of_eight_wins_all_wagers_and_may_enter_the_next_one) {
    const Players players = Enter(8);
    ASSERT_TRUE(WaitUntil(20000, [&] { return AreDone(players); }));
    EXPECT_EQ(std::ranges::count_if(players, [](const auto& player) { return HasWon(*player); }), 1);
    for (const auto& player : players) {
        ExpectPaid(*player);
        EXPECT_EQ(CountOf(*player, "roomIsReady"), 1);
    }
    ScriptedPlayer& champion =
        **std::ranges::find_if(players, [](const auto& player) { return HasWon(*player); });
    EXPECT_EQ(champion.pushes.back().name, "matchEnd") << "after he has heard that he has won it all";
    EXPECT_EQ(champion.pushes.back()["tables"][6]["winnerId"].Text(), champion.id);

    // He is alone this time, so the match can only begin once bots have taken the other seven
    // seats.
    Enter(champion);
    EXPECT_TRUE(WaitUntil(30, [&] { return champion.HasHeard("turnStart"); }));
}

TEST_F(TournamentTest, players_are_seen_arriving_and_leaving_until_bots_take_the_free_seats) {
    const Players players = Enter(3);
    const ScriptedPlayer& first = *players[0];
    ASSERT_TRUE(WaitUntil(1, [&] { return CountSeated(first) == 3; }));
    // The first three are spread over different tables, so nobody sits with him yet.
    EXPECT_EQ(NamesAt(first, 0), std::vector<std::string>{"Player0"});

    Ask(*players[1], "matchmakingLeave");
    ASSERT_TRUE(WaitUntil(1, [&] { return CountSeated(first) == 2; }));
    EXPECT_EQ(first.Heard("playerLeft")["Id"].Text(), players[1]->id);
    // The other way to leave: over the line of the game, where the player before used that of the
    // menu.
    AskGame(*players[2], "gameLeave", Json::Object().Add("leftForever", 1));
    ASSERT_TRUE(WaitUntil(1, [&] { return CountSeated(first) == 1; }));
    Wait(10);
    // No bot has come so far, and as the bracket is not full nobody has paid.
    EXPECT_EQ(CountSeated(first), 1);
    EXPECT_EQ(Chips(*players[0]), startChips);
    std::vector<double> arrivals;
    ASSERT_TRUE(WaitUntil(10, [&] {
        // One arrival is noted per look: the first bot makes it 2 > 1 + 0, the next one 3 > 1 + 1.
        // Had they all come at once, there would be one entry and not seven.
        if (CountSeated(first) > 1 + static_cast<int>(arrivals.size())) arrivals.push_back(Clock::RealTime());
        return CountSeated(first) == 8;
    }));
    EXPECT_EQ(arrivals.size(), 7) << "each bot is seen to sit down";
    // Seven arrivals have six gaps of 0.3 seconds between them, 1.8 in all.
    EXPECT_NEAR(arrivals.back() - arrivals.front(), 6 * 0.3, 0.5);
    EXPECT_FALSE(first.HasHeard("matchStart"));
    // The stake is taken when the seats are full, before the first match starts, and only from the
    // one who stayed.
    for (const auto& player : players)
        EXPECT_EQ(Chips(*player), player == players[0] ? startChips - stake : startChips);
    ASSERT_TRUE(WaitUntil(20000, [&] { return IsDone(first); }));
    ExpectPaid(*players[0]);
}

TEST_F(TournamentTest, bots_finish_a_round_with_the_first_player_and_the_rest_when_all_players_are_out) {
    const Players players = Enter(2); // in the two halves
    const auto reached = [&](int place) { return NamesAt(*players[0], place).size(); };
    ASSERT_TRUE(WaitUntil(30, [&] { return players[0]->HasHeard("matchStart"); }));
    EXPECT_EQ(reached(4) + reached(5) + reached(6), 0);

    AskGame(*players[1], "gameLeave", Json::Object().Add("leftForever", 1));
    ASSERT_TRUE(WaitUntil(20000, [&] { return players[0]->HasHeard("matchEnd"); }));
    const bool goesOn = players[0]->Heard("matchEnd")["winnerId"].Text() == players[0]->id;
    // The three tables without him are decided by now as well, so four have moved up.
    EXPECT_EQ(reached(4) + reached(5), 4);
    // If he has lost, no player is left to wait for, and the bots' second round is decided at
    // once, which puts two into the final.
    EXPECT_EQ(reached(6), goesOn ? 0 : 2);
    ASSERT_TRUE(WaitUntil(20000, [&] { return IsDone(*players[0]); }));
    EXPECT_TRUE(WaitUntil(1, [&] {
        return !players[0]->Heard("matchEnd")["tables"][6]["winnerId"].Text().empty();
    })) << "nobody plays on";
}

TEST_F(TournamentTest, who_leaves_later_has_lost_and_the_other_goes_on) {
    const Players players = Enter(8);
    ASSERT_TRUE(WaitUntil(30, [&] { return players[0]->HasHeard("turnStart"); }));
    // In his own view of the match he comes first and his opponent second.
    const std::string opponent = players[0]->match.players[1].Id;
    const auto other = std::ranges::find(players, opponent, [](const auto& player) { return player->id; });
    AskGame(*players[0], "gameLeave", Json::Object().Add("leftForever", 1));
    ASSERT_TRUE(WaitUntil(1, [&] { return (*other)->HasHeard("matchEnd"); }));
    EXPECT_EQ((*other)->Heard("matchEnd")["winnerId"].Text(), opponent);
    // The one who left is told nothing more, so IsDone stays false for him. The sum of 1500 shows
    // that he does not get his stake back.
    EXPECT_FALSE(players[0]->HasHeard("matchEnd"));
    ExpectPaid(*players[0]);

    Ask(**other, "matchmakingLeave"); // while he waits for the next one
    EXPECT_EQ(AskGame(**other, "gameLeave")["code"].Whole(-1), 0) << "over his other line, and later";
    ExpectPaid(**other);
    // The match he won stays a win, and leaving before the next one counts as a forfeit and not as
    // a loss.
    EXPECT_EQ(Ask(**other, "profile")["gamesAmount"].Print(),
              R"({"wins":1,"losses":0,"forfeits":1,"total":2})");
    ASSERT_TRUE(WaitUntil(20000, [&] {
        // Six and not eight: the first one has heard of no end, and the last end that the second
        // one heard names himself as the winner.
        return std::ranges::count_if(players, [](const auto& player) { return IsDone(*player); }) == 6;
    })) << "the others play on";
}

// It is taken some seconds earlier, as the seats fill. The other one still has to win: a bot sits down.
TEST_F(TournamentTest, who_leaves_before_his_first_match_gets_his_entry_back) {
    const Players players = Enter(8);
    // Asking for the chips runs the clock too, so more time may pass here than the seconds given
    // to WaitUntil.
    const auto hasPaid = [](const auto& player) { return Chips(*player) == startChips - stake; };
    ASSERT_TRUE(WaitUntil(3, [&] { return std::ranges::all_of(players, hasPaid); }));
    AskGame(*players[0], "gameLeave", Json::Object().Add("leftForever", 1));
    Ask(*players[1], "matchmakingLeave");
    // One left over the game's line and one over the menu's, and both have to come out alike: 2000
    // chips again, no game counted, no room.
    for (int leaver = 0; leaver < 2; ++leaver) {
        const Json profile = Ask(*players[leaver], "profile");
        EXPECT_EQ(profile["dominoChipsAmount"].Whole(), startChips);
        EXPECT_EQ(profile["gamesAmount"]["total"].Whole(), 0);
        EXPECT_EQ(profile["roomId"].Text(), "");
    }
    const auto isDone = [](const auto& player) { return IsDone(*player); };
    // Starts at the third player, since the first two have left and will not hear of an end.
    ASSERT_TRUE(WaitUntil(20000, [&] { return std::all_of(players.begin() + 2, players.end(), isDone); }));
    for (int stayer = 2; stayer < 8; ++stayer) {
        EXPECT_TRUE(players[stayer]->HasHeard("turnStart"));
        ExpectPaid(*players[stayer]);
    }
}

// Their table is decided early, as another one of its round ends.
TEST_F(TournamentTest, those_who_left_before_their_second_match_do_not_disturb_the_final) {
    const Players players = Enter(8); // 0 meets 4, 2 meets 6, 1 meets 5, and 3 meets 7
    const auto leave = [&](int player) {
        AskGame(*players[player], "gameLeave", Json::Object().Add("leftForever", 1));
    };
    const auto haveBegun = [&](int match) {
        return WaitUntil(20, [&] { return CountOf(*players[1], "matchStart") == match; });
    };
    ASSERT_TRUE(haveBegun(1));
    // As 6 leaves, 2 has won, and then leaves before a second match. As 5 and 7 leave, 1 and 3 go
    // on and meet each other.
    for (const int leaver : {6, 2, 5, 7}) leave(leaver);
    ASSERT_TRUE(haveBegun(2));
    // As 4 leaves, 0 has won and leaves too, so both who should have met in that half are gone. As
    // 3 leaves, 1 reaches the final.
    for (const int leaver : {4, 0, 3}) leave(leaver);
    ASSERT_TRUE(haveBegun(3));
    ASSERT_TRUE(WaitUntil(20000, [&] { return IsDone(*players[1]); }));
    EXPECT_EQ(Ask(*players[1], "profile")["gamesAmount"]["forfeits"].Whole(), 0);
}

// While he waits for the others, at the table, or before his next match.
TEST_F(TournamentTest, whoever_deletes_his_account_has_left) {
    const Players players = Enter(7);
    for (std::size_t i = 1; i < players.size(); ++i) {
        // The pauses spread the six departures over more than a minute, so that they fall into
        // different stages of the tournament.
        Wait(12);
        EXPECT_EQ(Ask(*players[i], "deleteAccount")["code"].Whole(-1), 0);
    }
    ASSERT_TRUE(WaitUntil(20000, [&] { return IsDone(*players[0]); }));
    ExpectPaid(*players[0]);
}

TEST_F(TournamentTest, whoever_is_not_there_in_time_has_lost) {
    const Players players = Enter(2);
    ScriptedPlayer& absent = *players[0];
    absent.isLoading = true;
    ASSERT_TRUE(WaitUntil(30, [&] { return absent.HasHeard("matchStart"); }));
    ASSERT_TRUE(WaitUntil(70, [&] { return absent.HasHeard("matchEnd"); })) << "he does not show the table";
    ExpectPaid(absent);

    absent.isLoading = false;
    absent.pushes.clear();
    Choose(absent, tournament); // and is never ready
    ASSERT_TRUE(WaitUntil(25, [&] { return CountSeated(absent) == 8; }));
    Wait(25);
    // The fallback differs from the expected empty text, so a table that was never told does not
    // pass for one without a winner.
    EXPECT_EQ(absent.Heard("")["tables"][0]["winnerId"].Text("none"), "");
    Wait(7);
    // Still undecided after 25 seconds and decided after 32, so the limit for getting ready lies
    // between the two.
    EXPECT_NE(absent.Heard("")["tables"][0]["winnerId"].Text(), "");
    EXPECT_NE(absent.Heard("")["tables"][0]["winnerId"].Text(), absent.id);
    // Both entries are paid, 2000 - 2 * 500 = 1000, though he never played.
    EXPECT_EQ(Chips(absent), startChips - 2 * stake);
}

TEST_F(TournamentTest, whoever_is_away_when_it_begins_pays_nothing) {
    const Players players = Enter(2);
    // The routines stop first, so that none of them brings back the lines that are dropped next.
    players[0]->StopAllRoutines();
    players[0]->main.reset();
    players[0]->game.reset();
    ASSERT_TRUE(WaitUntil(40, [&] { return players[1]->HasHeard("matchStart"); }));
    players[0]->OpenMain();
    WaitUntil(5, [&] { return players[0]->main->IsOpen(); });
    EXPECT_EQ(Chips(*players[0]), startChips);
    EXPECT_EQ(Ask(*players[0], "profile")["roomId"].Text(), "");
    players[0]->OpenGame();
    EXPECT_TRUE(WaitUntil(1, [&] { return players[0]->HasHeard("130"); }));
}

TEST_F(TournamentTest, a_game_that_was_killed_is_not_taken_for_ready) {
    const Players players = Enter(1);
    ScriptedPlayer& ana = *players[0];
    Wait(5);
    EXPECT_EQ(Ask(ana, "profile")["roomId"].Text(), ana.room["roomId"].Text()) << "which leads her back";
    // A new line for the menu, as from a game that was started again. He had said that he is ready
    // over the old one, and that must not count any longer.
    ana.OpenMain();
    Wait(25);
    EXPECT_FALSE(ana.HasHeard("matchStart"));
    ana.Ask("readyToStartTournament");
    EXPECT_TRUE(WaitUntil(1, [&] { return ana.HasHeard("matchStart"); }));
    EXPECT_EQ(CountOf(ana, "roomIsReady"), 1);
}

// The second time he has no chips left for another one.
TEST_F(TournamentTest, whose_game_asks_again_as_it_has_heard_no_answer_has_one_seat) {
    const Players players = Enter(1);
    ScriptedPlayer& ana = *players[0];
    Choose(ana, tournament);
    // The second request is answered like the first one, but takes no second seat.
    ASSERT_TRUE(WaitUntil(1, [&] { return CountOf(ana, "131") == 2; }));
    EXPECT_EQ(CountSeated(ana), 1);
    // 2000 - 500 - 1 = 1499 are taken away, which leaves 501: enough for one stake, and 1 chip
    // after it.
    const int rest = startChips - stake - 1;
    Ask(ana, "winThing",
        Json::Object().Add("type", "dominoChips").Add("amount", -rest).Add("reason", "offlineGame"));
    ASSERT_TRUE(WaitUntil(30, [&] { return CountSeated(ana) == 8; }));
    EXPECT_EQ(Chips(ana), 1);
    // With 1 chip he could not pay again, so he only gets in because he still has his seat.
    Choose(ana, tournament);
    EXPECT_TRUE(WaitUntil(10, [&] { return ana.HasHeard("matchStart"); }));
    EXPECT_EQ(Chips(ana), 1);
}

TEST_F(TournamentTest, who_was_alone_leaves_over_both_of_his_lines) {
    const Players players = Enter(1);
    ASSERT_TRUE(WaitUntil(1, [&] { return CountSeated(*players[0]) == 1; }));
    Ask(*players[0], "matchmakingLeave");
    // Set up after the first leave, so it catches only what the second one logs. That one finds
    // him gone already, which is no reason to complain.
    const LogLines log;
    EXPECT_EQ(AskGame(*players[0], "gameLeave")["code"].Whole(-1), 0);
    EXPECT_EQ(log.lines.size(), 0);
}

TEST_F(TournamentTest, nobody_plays_for_another) {
    const Players players = Enter(2);
    ScriptedPlayer& eve = *players[0];
    ASSERT_TRUE(WaitUntil(1, [&] { return eve.HasHeard("131"); }));
    // Only the id changes. The server has to refuse both requests with code 1, and the other
    // player keeps his seat.
    eve.id = players[1]->id;
    eve.pushes.clear();
    eve.replies.clear();
    eve.OpenGame();
    ASSERT_TRUE(WaitUntil(1, [&] { return !eve.replies.empty(); }));
    EXPECT_EQ(eve.replies.back()["code"].Whole(), 1);
    EXPECT_EQ(AskGame(eve, "gameLeave")["code"].Whole(), 1);
    EXPECT_EQ(CountSeated(*players[1]), 2);
    EXPECT_EQ(CountSeated(eve), 0);
}

TEST_F(TournamentTest, players_come_back_wherever_their_lines_break) {
    PlayDisturbed([this](const ScriptedPlayer& player) {
        // Cuts the lines of the menu and of the game together, so he has to find his way back over
        // both.
        for (GuestLine* line : server->LinesOf(player.id)) line->Cut();
    });
}

TEST_F(TournamentTest, goes_on_after_a_restart_of_the_server_between_all_steps) {
    // The old server is destroyed each time, so nothing that it had only in memory outlives a
    // step. The new one has the same folder and the same port.
    PlayDisturbed([this](const ScriptedPlayer&) { Restart(); });
}

TEST_F(TournamentTest, who_is_cut_off_when_his_match_ends_still_hears_of_it) {
    const Players players = Enter(8);
    for (int round = 1; round <= 3; ++round) {
        ASSERT_TRUE(WaitUntil(20000, [&] {
            return std::ranges::any_of(players, [=](const auto& player) {
                // The winner at the table is known, but the server may not have told the end of
                // the match yet. The line is lost just then, once in each of the three rounds.
                return CountOf(*player, "matchStart") == round && !player->match.gameWinnerId.empty();
            });
        }));
        server->SetWithinReach(false);
        Wait(10);
        server->SetWithinReach(true);
    }
    ASSERT_TRUE(WaitUntil(20, [&] { return AreDone(players); }));
    Wait(5);
    for (const auto& player : players) {
        ExpectPaid(*player);
        // Each player's last end of a match must have reached him, and only the champion's names
        // himself.
        EXPECT_EQ(player->Heard("matchEnd")["winnerId"].Text() == player->id, HasWon(*player));
    }
}

TEST_F(TournamentTest, who_wins_a_match_while_he_is_in_the_menu_hears_there_that_he_is_still_in) {
    const Players players = Enter(8);
    ScriptedPlayer& player = *players[0];
    ASSERT_TRUE(WaitUntil(30, [&] { return player.HasHeard("turnStart"); }));
    const std::string& opponent = player.match.players[1].Id;
    const auto other = std::ranges::find(players, opponent, [](const auto& each) { return each->id; });
    // Only the game's line goes. That of the menu stays, and there he has to hear that he has won
    // as his opponent leaves.
    player.game.reset();
    Wait(1);
    Ask(**other, "matchmakingLeave", Json::Object().Add("leftForever", 1));
    ASSERT_TRUE(WaitUntil(5, [&] { return player.HasHeard("profile"); }));
    EXPECT_EQ(player.Heard("profile")["roomId"].Text(), player.room["roomId"].Text());
}
