/*
 * Plays online domino matches against a game server that runs inside the test, and checks that
 * client and server still agree after lines are cut, rounds end, accounts sign in elsewhere or the
 * server goes away. The fixture's helpers build on each other: SitDown begins a match, PlayRound
 * and WinBonus bring it to the end of a round, and PlayToEnd waits for the victory screen. The
 * automatic player and the line come from the base class and are shared, so a test that takes the
 * player away must put one back before it expects him to move.
 */
#include "engine/input/Keys.h"
#include "engine/scene/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Image.h"
#include "game/core/LoadingCoverService.h"
#include "game/core/MatchAlone.h"
#include "game/core/TableEntrance.h"
#include "game/core/states/GameStateMachine.h"
#include "game/core/states/MatchState.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/match/hud/PlayerUI.h"
#include "game/results/rounds/InterRoundSpinGame.h"
#include "game/results/rounds/RoundSummaryView.h"
#include "game/ui/dialogs/LoadingBehavior.h"
#include "tests/game/net/MissionChips.h"
#include "tests/game/net/OnlineGame.h"
#include "tests/game/table/SetMatch.h"

namespace {

// The helpers hold ASSERT macros, and a failed ASSERT leaves just the helper it stands in, not the
// test that called it. A test that loops therefore asks HasFailure, or it would go on with a match
// in an unknown state.
class OnlineMatchTest : public OnlineGame {
protected:
    // Waits until the attempt to begin is no longer pending, which says nothing yet about a first
    // tile. The lambda looks at a copy of hasBegun, so copies have to share one state.
    void SitDown(int players) {
        const AsyncResult<> hasBegun;
        Routines::StartFree(MatchAlone::Begin({.players = players, .isOnline = true}, hasBegun));
        ASSERT_TRUE(WaitUntil(60, [=] { return !hasBegun.IsPending(); }));
    }
    // One after which there is another.
    void PlayRound() {
        // There may be no current move yet, so its presence is tested before its flag is read.
        const auto isOver = [] {
            const std::optional<TurnDescription>& move = Data().Match().currentMove;
            return move && move->isLastTurn;
        };
        SitDown(2);
        ASSERT_TRUE(WaitUntil(600, isOver));
        // An empty winner means that another round follows, and the caller gets the table as the
        // round has just ended. Otherwise one round decided the match; it is played out and a new
        // one begun, until one of them needs a second round.
        if (Data().Match().gameWinnerId.empty()) return;
        PlayToEnd();
        Wait(3);
        PlayRound();
    }
    // Of the first round, and the player stops at five points. He is about to go on.
    void WinBonus() {
        // A round that ends with neither the spin game nor a victory screen does not meet the
        // wait, so it can last for several rounds.
        const auto hasEnded = [] { return Level::I && Level::I->VictoryScreen; };
        ASSERT_TRUE(WaitUntil(600, [=] { return Scenes::Find<InterRoundSpinGame>() || hasEnded(); }));
        if (hasEnded()) { // a match of one round has no bonus
            PlayAgain();
            return WinBonus();
        }
        // From here nobody acts for the player, and the summary waits for the caller. Leave puts a
        // new automatic player in his place.
        player = nullptr;
        const Ref<InterRoundSpinGame> game = Scenes::Find<InterRoundSpinGame>();
        // The angle is set by hand instead of by a spin, so the bonus is the same each time: the
        // five points that the callers keep in their constant.
        game->angle = 10;
        game->FinishGame();
        ASSERT_TRUE(WaitUntil(10, [] { return NextRoundButton()->Reacts(); }));
    }
    // Needs a RoundSummaryView in the scene, so the spin game has to be finished before it is
    // called.
    static Ref<Button> NextRoundButton() {
        return Scenes::Find<RoundSummaryView>()->Object().Find("window/buttons/next")->Get<Button>();
    }
    // Uses the user id and token of the running game under another phone name, so the server sees
    // one account on two devices. The caller must keep the returned object for as long as the
    // second device shall stay connected.
    Own<ScriptedPlayer> SignInElsewhere() {
        auto tablet = Make<ScriptedPlayer>(server->Address());
        tablet->id = Data().User().userId;
        tablet->token = SocialWrapperBase::GetToken();
        tablet->phone = "tablet";
        tablet->OpenMain();
        return tablet;
    }
    void PlayAgain() {
        Wait(3);
        DialogManager::Instance->CloseAllOpenDialogs(); // what he has won besides
        Level::I->InitPlayAgain(false);
        Wait(1);
    }
    // The id must belong to somebody in the present match. The match data gives the player's
    // index, and that index picks his seat in Level.
    static PlayerUI& PanelOf(const std::string& id) {
        const auto seat = std::ranges::find(Data().Match().players, id, &SimplePlayerInfo::Id);
        return *Level::I->Players.at(static_cast<std::size_t>(seat->index))->UIData;
    }
    // A lit avatar has the default colour, so a seat counts as dark with any other one.
    static bool IsDark(const std::string& id) { return PanelOf(id).Avatar->color != Color(); }
    void PlayToEnd() {
        ASSERT_TRUE(WaitUntil(3000, [] { return Level::I && Level::I->VictoryScreen; }));
    }
    // WinBonus may have taken the automatic player away, and the next match needs one that moves,
    // so a fresh one is made after leaving.
    void Leave() {
        Network().LeaveGameViaDoor();
        Wait(1);
        player = Make<SelfPlayer>();
    }
    // The index comes from the client's match, whichever description is passed in. The two sides
    // can be compared as long as both list the players in the same order.
    static int MyPoints(const MatchDescriptionServer& match) {
        return match.players[Data().Match().myPlayerIndex].statisticsPoints;
    }
};

}

TEST_F(OnlineMatchTest, a_new_guest_plays_to_the_end_and_is_paid) {
    constexpr int chipsOfNewPlayer = 250, prizeOfOne = 25, wager = 100, prizeOfStake = 90;
    OpenGame();
    int chips = chipsOfNewPlayer;
    // Keeps in chips what the player should own without the chips of missions, which are added
    // afresh in each comparison. If he wins all three matches it goes 250 + 50 = 300, 300 + 100 =
    // 400 and 400 + 180 - 100 = 480; if he loses them all it stays 250 twice and ends at 150.
    const auto count = [&](int stake, int prize) {
        PlayToEnd();
        if (Level::I->HasPlayerWon()) chips += prize;
        Wait(2);
        EXPECT_EQ(Data().User().dominoChipsAmount, chips - stake + MissionChips());
        chips -= stake;
    };
    for (const int players : {2, 4}) {
        SitDown(players);
        EXPECT_EQ(Data().Match().players.size(), static_cast<std::size_t>(players));
        count(0, players * prizeOfOne);
    }
    DialogManager::Instance->CloseAllOpenDialogs();
    Data().RoomsCollection().SetPlayerCount(2);
    MainManager::I->LoadMatchAfterTutorial(SceneType::ZozudoRuvizi);
    // This match is not begun by SitDown, so a fixed wait takes the place of its check. Without it
    // PlayToEnd could be content with the victory screen of the match before.
    Wait(5);
    count(wager, 2 * prizeOfStake);
}

TEST_F(OnlineMatchTest, two_players_meet_at_one_table) {
    const Own<ScriptedPlayer> other = Make<ScriptedPlayer>(server->Address());
    other->SignIn("register/guest?userName=Rui");
    OpenGame();
    ASSERT_TRUE(WaitUntil(5, [&] { return other->main && other->main->IsOpen(); }));
    for (const int players : {2, 4}) {
        const char* room = players == 2 ? "zezeda-rirav-2" : "zezeda-rirav-4";
        // The other one asks first and is waiting when the player sits down. The room must be for
        // the same number of players, or the two would not meet.
        other->Ask("chooseRoom", Json::Object().Add("templateId", room));
        SitDown(players);
        PlayToEnd();
        EXPECT_EQ(other->Heard("matchEnd")["winnerId"].Text(), Data().Match().gameWinnerId);
        EXPECT_GT(other->moves, 2);
    }
}

TEST_F(OnlineMatchTest, an_opponent_who_is_gone_stays_dark_and_his_points_and_tiles_are_seen) {
    std::vector<Own<ScriptedPlayer>> others;
    for (const char* name : {"Rui", "Eva"}) {
        others.push_back(Make<ScriptedPlayer>(server->Address()));
        others.back()->SignIn(fmt::format("register/guest?userName={}", name));
    }
    OpenGame();
    for (const auto& other : others) {
        ASSERT_TRUE(WaitUntil(5, [&] { return other->main && other->main->IsOpen(); }));
        other->Ask("chooseRoom", Json::Object().Add("templateId", "zezeda-rirav-4"));
    }
    // The player and the two scripted opponents take three of the four seats.
    SitDown(4);
    ScriptedPlayer& leaver = *others[0];
    ScriptedPlayer& lost = *others[1];
    // Both have to be seen playing first, so that a dark seat later means somebody who has gone
    // and not somebody who has yet to arrive.
    ASSERT_TRUE(WaitUntil(120, [&] { return leaver.moves > 0 && lost.moves > 0; }));
    EXPECT_FALSE(IsDark(leaver.id));

    // One says that he leaves for good, and his seat must turn dark within a second. The other
    // just loses his connection to the table, which may take up to 120 s to show. The loop then
    // looks at the first one again, as he must still be dark after that time.
    leaver.AskGame("gameLeave", Json::Object().Add("leftForever", 1).Add("when", "x"));
    EXPECT_TRUE(WaitUntil(1, [&] { return IsDark(leaver.id); }));
    lost.game = nullptr;
    EXPECT_TRUE(WaitUntil(120, [&] { return IsDark(lost.id); }));
    for (const std::string& id : {leaver.id, lost.id}) {
        EXPECT_TRUE(IsDark(id));
        for (const char* number : {"counts/points/score", "counts/tiles/count"}) {
            EXPECT_TRUE(PanelOf(id).Object().Find(number)->IsActiveInHierarchy());
        }
    }
}

TEST_F(OnlineMatchTest, friends_play_whoever_of_them_asks) {
    Own<ScriptedPlayer> me = Make<ScriptedPlayer>(server->Address());
    const Own<ScriptedPlayer> other = Make<ScriptedPlayer>(server->Address());
    me->SignIn("signin/facebook/test-token-of-ana");
    other->SignIn("signin/facebook/test-token-of-rui");
    const auto isThere = [](const ScriptedPlayer& player) { return player.main && player.main->IsOpen(); };
    ASSERT_TRUE(WaitUntil(5, [&] { return isThere(*me) && isThere(*other); }));
    // Copied now, because me is moved away on the next line and the second half of the test still
    // needs both.
    const std::string key = me->key, id = me->id;
    OpenMenu(std::move(me));

    other->Ask("challenge",
               Json::Object().Add("templateId", "zezeda-rirav-2").Add("friendId", id).Add("friendKey", key));
    ASSERT_TRUE(WaitUntil(5, [&] { return Data().Challenge().challengerId == other->id; }));
    Network().JoinInvite(true);
    // The other one joins only after this word, since the room id he sends back has to be known to
    // him.
    ASSERT_TRUE(WaitUntil(5, [&] { return other->HasHeard("challengeAccepted"); }));
    other->Ask("challengeJoin", Json::Object().Add("roomId", other->room["roomId"]).Add("tableIndex", 0));
    PlayToEnd();
    EXPECT_EQ(other->Heard("matchEnd")["winnerId"].Text(), Data().Match().gameWinnerId);

    MainManager::I->LocalLoadMainMenu();
    ASSERT_TRUE(WaitUntil(20, [&] { return MainManager::I->State() == GameState::MainMenu; }));
    Wait(5);
    DialogManager::Instance->CloseAllOpenDialogs();
    // The first match has left its messages, a matchEnd among them. They are dropped so that the
    // second match is judged by its own.
    other->pushes.clear();
    // The roles are turned round: now the running game challenges and the scripted player answers.
    Data().Challenge().challengerId = id;
    Network().ChallengeFriend("zezeda-rirav-2", other->id, other->key, "Rui");
    ASSERT_TRUE(WaitUntil(5, [&] { return other->HasHeard("challengeFriend"); }));
    other->Ask("challengeAnswer", Json::Object()
                                      .Add("templateId", "zezeda-rirav-2")
                                      .Add("challengerId", id)
                                      .Add("challengerKey", key)
                                      .Add("answer", 1));
    PlayToEnd();
    EXPECT_EQ(other->Heard("matchEnd")["winnerId"].Text(), Data().Match().gameWinnerId);
}

// The same match again and again, with the line cut at another message each time.
TEST_F(OnlineMatchTest, no_lost_message_costs_a_move) {
    constexpr int messagesBetweenCuts = 20; // with 1 all are tried, in some minutes
    OpenGame();
    SitDown(2);
    // The first condition lets the loop start, as nothing has been cut yet. Later it goes on while
    // the last pass still reached its message: in a match of 50 messages the line is cut at 4, 24
    // and 44, while 64 is not reached and ends the loop.
    for (int message = 4; message == 4 || line->WasCut(); message += messagesBetweenCuts) {
        // Both sides of a break are tried: the message arrives and the line goes after it, or the
        // message goes with the line.
        for (const bool isLost : {false, true}) {
            SCOPED_TRACE(fmt::format("message {} is {}", message, isLost ? "lost" : "the last one"));
            Random::Seed(1);
            line->CutAt(message, isLost);
            PlayToEnd();
            if (HasFailure()) return;
            PlayAgain();
        }
    }
}

TEST_F(OnlineMatchTest, a_bonus_counts_once_wherever_the_line_breaks_before_the_next_round) {
    constexpr int bonus = 5;
    OpenGame();
    // True at first so that the loop starts. Afterwards it holds the result of the second pass of
    // each pair, and the loop ends when a message number is no longer reached.
    bool wasCut = true;
    for (int message = 1; wasCut; ++message) {
        for (const bool isLost : {false, true}) {
            SCOPED_TRACE(fmt::format("message {} is {}", message, isLost ? "lost" : "the last one"));
            Random::Seed(2);
            SitDown(2);
            WinBonus();
            // With 100 points to win, 95 + 5 would end the match, so he leaves and tries another,
            // while 90 + 5 leaves room for a next round. The seed is not set again in here, so the
            // new match does not start from the same random numbers. A failed WinBonus ends the
            // loop through HasFailure.
            while (!HasFailure() && MyPoints(ServersTable().match) + bonus >= Data().Room().winPoints) {
                Leave(); // there would be no next round
                SitDown(2);
                WinBonus();
            }
            if (HasFailure()) return;
            // Read before the click, while the bonus is not yet in the server's points. A bonus
            // lost on the way would leave five points fewer than this, and one counted twice five
            // more.
            const int points = MyPoints(ServersTable().match) + bonus;
            // Set right before the click, so the messages are counted from there and not from the
            // beginning of the match.
            line->CutAt(message, isLost);
            NextRoundButton()->Click();
            ASSERT_TRUE(WaitUntil(60, [] { return Situation::PresentState() == GameState::Game; }));
            EXPECT_EQ(MyPoints(ServersTable().match), points);
            EXPECT_EQ(MyPoints(Data().Match()), points);
            // Asked before CutAt is called again, since the answer belongs to the cut of this
            // pass.
            wasCut = line->WasCut();
            line->CutAt(0, false); // not while he leaves
            EXPECT_EQ(Data().Match().MyPlayerInfo().roundPoints, 0);
            Leave();
        }
    }
}

// The hands are laid open, he wins a bonus, and takes his time.
TEST_F(OnlineMatchTest, who_watches_how_a_round_ended_does_so_until_he_goes_on_also_over_a_new_line) {
    constexpr double secondsBetweenCuts = 4; // with 0.1 each moment is tried, in some minutes
    constexpr int bonus = 5;
    OpenGame();
    Random::Seed(2);
    // Runs at 0, 4 and 8 s. The seed is set once before the loop, so the passes differ in their
    // matches too.
    for (double seconds = 0; seconds < 12 && !HasFailure(); seconds += secondsBetweenCuts) {
        SCOPED_TRACE(fmt::format("{} s after the last tile", seconds));
        PlayRound();
        Wait(seconds);
        line->Cut();
        WinBonus();
        // WinBonus has taken the automatic player away, so after 15 s the summary must still be
        // there.
        Wait(15);
        ASSERT_TRUE(Scenes::Find<RoundSummaryView>());
        const int points = MyPoints(ServersTable().match) + bonus;
        NextRoundButton()->Click();
        // The points are compared after the server has left the ended round, as before that they
        // lack the bonus.
        WaitUntil(10, [this] { return !ServersTable().isRoundOver; });
        EXPECT_EQ(MyPoints(ServersTable().match), points);
        Leave();
    }
}

TEST_F(OnlineMatchTest, whose_line_breaks_between_two_rounds_misses_nothing_of_the_next_one) {
    constexpr double secondsBetweenCuts = 4.3; // with 0.1 each moment is tried, in some minutes
    OpenGame();
    Random::Seed(1);
    // Six passes, from 0 to 21.5 s, so the break falls before, at or after the start of the next
    // round.
    for (double seconds = 0; seconds < 25 && !HasFailure(); seconds += secondsBetweenCuts) {
        SCOPED_TRACE(fmt::format("{} s after the last tile", seconds));
        PlayRound();
        // Taken before the wait, so that a round which begins during it or while the line is away
        // counts as a new one.
        const int round = Data().Match().roundNumber;
        Wait(seconds);
        line->Cut(2);
        EXPECT_TRUE(WaitUntil(60, [=] {
            const MatchData& match = Data().Match();
            // More than two tiles lie there and it is his turn again, so the new round is running
            // with him in it.
            const bool hasPlayed = match.table.Train().size() > 2 && match.IsMyTurn();
            const bool isOver = !match.gameWinnerId.empty(); // by a bonus, or by the next round's first tile
            return isOver || (match.roundNumber > round && hasPlayed);
        })) << Referee::Describe();
        // A missed turn would mean that the server waited for a move while the client did not know
        // that it was due.
        for (const TableSeat& seat : ServersTable().seats) EXPECT_EQ(seat.missedTurns, 0);
        Leave();
    }
}

// The server goes on without him, and the news of it is lost with the line.
TEST_F(OnlineMatchTest, a_summary_does_not_lie_over_the_next_round) {
    OpenGame();
    Random::Seed(2);
    SitDown(2);
    WinBonus();
    const int round = Data().Match().roundNumber;
    // The request below is sent without the button, so no click closes the summary. It has to go
    // by itself once the client learns of the new round after the break.
    line->CutAt(3, true);
    Network().SendToGameSocket("continueMatch");
    EXPECT_TRUE(WaitUntil(10, [] { return !Scenes::Find<RoundSummaryView>(); }));
    // One more on both sides: the round is neither overlooked nor counted twice when the table
    // comes again.
    EXPECT_EQ(Data().Match().roundNumber, round + 1);
    EXPECT_EQ(ServersTable().match.roundNumber, round + 1);
}

TEST_F(OnlineMatchTest, the_game_counts_the_rounds_where_the_server_does_not) {
    // Set before the game opens, so the client has to do without the server's round numbers from
    // its first message on.
    line->hidesRounds = true;
    OpenGame();
    Random::Seed(1);
    PlayRound();
    line->Cut(); // and a table tells that the next one has begun
    EXPECT_TRUE(WaitUntil(60, [] { return Data().Match().roundNumber == 2; }));
    PlayToEnd();
    EXPECT_GT(referee.turns, 10);
}

// Whatever he was doing then.
TEST_F(OnlineMatchTest, a_player_whose_game_was_killed_returns_to_his_match) {
    constexpr int messagesBetweenKills = 15;
    OpenGame();
    // The loop has no end of its own. It cuts at 10, 25, 40 and so on, and the break below leaves
    // it once the server's match has a winner.
    for (int message = 10;; message += messagesBetweenKills) {
        SCOPED_TRACE(fmt::format("killed at message {}", message));
        Random::Seed(1);
        // Set before he sits down, so that the messages which begin the match are counted too.
        line->CutAt(message, false);
        SitDown(2);
        ASSERT_TRUE(WaitUntil(3000, [&] { return line->WasCut() || Level::I->VictoryScreen; }));
        if (!ServersTable().match.gameWinnerId.empty()) break; // there is nothing to return to
        KillGame();
        // The server has kept running, and SitDown is not called here: the new game has to find
        // its way back to the match by itself.
        OpenGame();
        PlayToEnd();
        if (HasFailure()) return;
    }
}

// His time has run out, and his line comes back before the server has made his move.
TEST_F(OnlineMatchTest, who_returns_while_the_server_plays_for_him_sees_its_move) {
    OpenGame();
    SitDown(2);
    // With nobody to move for him, his time runs out and the client begins to reconnect.
    player = nullptr;
    ASSERT_TRUE(WaitUntil(120, [] { return Level::I->IsReconnecting; }));
    Network().ReturnToMissedGame();
    Wait(5);
    DialogManager::Instance->CloseAllOpenDialogs(); // which tells him that he was late
    player = Make<SelfPlayer>();
    // More than three tiles show that play has gone on and that the client sees it.
    EXPECT_TRUE(WaitUntil(120, [] { return Data().Match().table.Train().size() > 3; }));
}

// The server plays for him, and he is told so and led back to the table. Meanwhile it ends for him.
TEST_F(OnlineMatchTest, nothing_that_tells_of_a_missed_turn_lies_over_what_follows_the_match) {
    const auto isOpen = [](UniversalDialogType type) {
        return DialogManager::Instance->DialogOfTypeExist(type);
    };
    for (const bool isSignedOut : {false, true}) {
        // Five moments for each of the two endings, so that the match ends at different stages of
        // his being led back. Each pass opens and kills a game of its own, which keeps the dialogs
        // of one out of the next.
        for (const double seconds : {0.5, 1.9, 3.0, 4.3, 5.0}) {
            SCOPED_TRACE(fmt::format("{} {} s later", isSignedOut ? "signed out" : "won", seconds));
            OpenGame();
            SitDown(2);
            player = nullptr;
            ASSERT_TRUE(WaitUntil(120, [] { return Level::I->IsReconnecting; }));
            Wait(seconds);
            // Declared outside the branch, or the second device would be gone before the wait and
            // the checks below.
            Own<ScriptedPlayer> tablet;
            if (isSignedOut) {
                tablet = SignInElsewhere();
            } else {
                // The end is raised in the client alone, with the player as the winner, so it
                // comes at the chosen moment whatever the server's match is doing.
                Network().OnMatchEnd.Raise(Data().User().userId, Data().Match().players);
            }
            Wait(8);
            EXPECT_EQ(isOpen(UniversalDialogType::Signout), isSignedOut);
            EXPECT_FALSE(isOpen(UniversalDialogType::MissMove));
            EXPECT_EQ(Scenes::Find<LoadingCoverService>(true)->Object().Get<GroupOpacity>()->opacity, 0);
            KillGame();
        }
    }
}

TEST_F(OnlineMatchTest, who_is_signed_out_as_a_round_ends_reads_so_and_sees_no_summary) {
    OpenGame();
    Random::Seed(2);
    PlayRound();
    const Own<ScriptedPlayer> tablet = SignInElsewhere();
    Wait(15);
    EXPECT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::Signout));
    EXPECT_FALSE(Scenes::Find<RoundSummaryView>());
}

TEST_F(OnlineMatchTest, who_is_signed_out_while_the_table_is_out_of_reach_can_answer) {
    OpenGame();
    SitDown(2);
    // The client is told that the table is lost while the line itself is left alone, so the news
    // of the other device can still arrive.
    MainManager::I->SetLostConnectionGame(true);
    const Own<ScriptedPlayer> tablet = SignInElsewhere();
    Wait(8);
    EXPECT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::Signout));
    EXPECT_FALSE(Scenes::Find<LoadingBehavior>()) << "nothing lies over the message";
}

TEST_F(OnlineMatchTest, who_lacks_the_chips_for_another_match_comes_back_to_the_rooms) {
    OpenGame();
    SitDown(2);
    PlayToEnd();
    const std::vector<RoomFromServerData>& rooms = Data().RoomsCollection().CurrentRoomFromServerData();
    // A new guest has 250 chips and a free match for two pays 25 for each player, so a wager above
    // 1000 is out of his reach.
    const auto dear = std::ranges::find_if(rooms, [](const auto& room) { return room.wager > 1000; });
    ASSERT_NE(dear, rooms.end());
    MatchStartConfig::Room(*dear, DominoMatchType::AllFive).Begin(Data());
    Level::I->VictoryScreen->DestroyNow(); // as after a rematch that somebody has refused
    Level::I->InitPlayAgain(false);
    EXPECT_TRUE(WaitUntil(10, [] { return MainManager::PresentState() == GameState::MainMenu; }));
}

TEST_F(OnlineMatchTest, the_results_stay_when_their_table_is_gone) {
    OpenGame();
    SitDown(2);
    PlayToEnd();
    Wait(70);
    // The new connection comes long after the match has ended, and it must not take the victory
    // screen away.
    line->Cut();
    Wait(10);
    EXPECT_TRUE(Level::I && Level::I->VictoryScreen);
}

TEST_F(OnlineMatchTest, a_player_whose_seat_is_gone_comes_to_the_menu_also_by_the_back_key) {
    OpenGame();
    SitDown(2);
    player = nullptr;
    // The wait is long because two turns in a row have to run out.
    ASSERT_TRUE(WaitUntil(300, [] {
        return DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::OversleptTwoTurns);
    }));
    Wait(1);
    // Five presses within half a second: he must still arrive in the menu, and none of them may
    // leave the question about leaving the match open there.
    for (int press = 0; press < 5; ++press) {
        Keys::Press(Keys::Key::Back);
        Wait(0.1);
    }
    EXPECT_TRUE(WaitUntil(20, [] { return MainManager::PresentState() == GameState::MainMenu; }));
    Wait(5);
    EXPECT_FALSE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::MatchLeave));
}

// For a moment, until the table is covered, and until the player is asked whether to go on waiting.
TEST_F(OnlineMatchTest, a_server_that_goes_and_comes_back_finds_the_player_at_his_table) {
    // Kept because the next server must listen at the same port, where the client looks for it.
    const int port = server->Port();
    OpenGame();
    SitDown(2);
    for (const double seconds : {1.0, 7.0, 15.0}) {
        SCOPED_TRACE(seconds);
        const std::size_t before = Data().Match().table.Train().size();
        // Two more tiles are awaited so that each break falls into running play. The result is not
        // asserted: after 60 s the server is taken away in any case.
        WaitUntil(60, [=] { return Data().Match().table.Train().size() > before + 1; });
        // The old server must be gone before the next is made. With a plain assignment the new one
        // would be built first, while the old still held the port and the folder.
        server = nullptr;
        laid.clear(); // it may not have come to the last one
        Wait(seconds);
        server = Make<GameServer>(
            GameServerSettings{.data = folder.path / "server", .port = port, .isForDevelopers = true});
        Wait(8);
        EXPECT_FALSE(DialogManager::Instance->CheckOpenDialogsExists());
    }
    PlayToEnd();
}

TEST_F(OnlineMatchTest, a_search_ends_with_the_connection_and_costs_nothing) {
    const int port = server->Port();
    Own<ScriptedPlayer> me = Make<ScriptedPlayer>(server->Address());
    me->SignIn("register/guest?userName=Ana");
    OpenMenu(std::move(me));
    const std::vector<RoomFromServerData>& rooms = Data().RoomsCollection().CurrentRoomFromServerData();
    const auto room = std::ranges::find_if(rooms, [](const auto& offered) { return offered.wager > 0; });
    ASSERT_NE(room, rooms.end());
    MatchStartConfig::Room(*room, DominoMatchType::AllFive).Begin(Data());
    MainManager::I->LoadGameScene(Data().Room(), false);
    Wait(1);
    EXPECT_EQ(MainManager::PresentState(), GameState::MatchMaking);

    server = nullptr;
    Wait(5);
    EXPECT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::WarningNoInternet));
    server = Make<GameServer>(
        GameServerSettings{.data = folder.path / "server", .port = port, .isForDevelopers = true});
    Wait(30);
    EXPECT_EQ(MainManager::PresentState(), GameState::MainMenu);
    // Reads the server's own folder: neither a waiting player nor a table may be left of the
    // search that was broken off.
    const ServerStore store(folder.path / "server");
    EXPECT_TRUE(store.waiting.All().empty() && store.tables.All().empty());
    EXPECT_FALSE(DialogManager::Instance->CheckOpenDialogsExists());
}

TEST_F(OnlineMatchTest, a_match_of_draw_goes_on_without_the_server_and_is_paid_when_it_is_back) {
    const int port = server->Port();
    Own<ScriptedPlayer> me = Make<ScriptedPlayer>(server->Address());
    me->SignIn("register/guest?userName=Ana");
    OpenMenu(std::move(me));
    std::int64_t chips = static_cast<std::int64_t>(Data().User().dominoChipsAmount);
    const std::vector<RoomFromServerData>& rooms = Data().RoomsCollection().CurrentRoomFromServerData();
    // A copy and not a reference, so the wager reckoned with below does not depend on a list that
    // may change when the server is back.
    const RoomFromServerData room =
        *std::ranges::find_if(rooms, [](const auto& offered) { return offered.wager > 0; });
    MainManager::gStateMachine->Enter<MatchState>(MatchStartConfig::Room(room, DominoMatchType::Draw));
    ASSERT_TRUE(WaitUntil(40, [] { return MainManager::PresentState() == GameState::Game; }));
    Wait(5);

    server = nullptr;
    PlayToEnd();
    EXPECT_FALSE(DialogManager::Instance->CheckOpenDialogsExists());
    // The wager is lost either way and the prize comes on top of it: with a wager of 100 and a
    // prize of 180 he gains 80 or loses 100.
    chips += Level::I->HasPlayerWon() ? Data().OfflineRoom().prize - room.wager : -room.wager;
    server = Make<GameServer>(
        GameServerSettings{.data = folder.path / "server", .port = port, .isForDevelopers = true});
    // The match ended with no server to report to, so the chips can be right only if the result is
    // handed in after the restart.
    Wait(20);
    EXPECT_EQ(Data().User().dominoChipsAmount, chips);
}
