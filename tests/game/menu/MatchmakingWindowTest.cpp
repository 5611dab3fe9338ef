/*
 * Follows the window in which a player waits for opponents, from the opening of a search to a
 * match, a cross or a broken line. The tests open it through the dialogs and then play the other
 * side: they let the server speak, raise the network's events directly, or seat bots. What they
 * compare is mostly the row of seats, and whether the window is still active and may be left. The
 * window stays the same object when a test opens it again, so a later search must not suffer from
 * what an earlier one left.
 */
#include "game/menu/search/MatchmakingWindow.h"

#include "engine/input/Keys.h"
#include "engine/ui/Text.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/OfflineTable.h"
#include "game/menu/search/MatchmakingWindowTab.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "tests/game/net/OnlinePlayer.h"
#include "tests/game/table/SetMatch.h"

namespace {

struct MatchmakingWindowTest : OnlinePlayer {
    // The dialogs must be shown first, since the window is taken from their manager.
    Ref<MatchmakingWindow> Open(const MatchmakingWindow::Search& search) {
        ShowDialogs();
        const Ref<MatchmakingWindow> window = DialogManager::Instance->matchmakingWindowA;
        window->ShowWindow(search);
        return window;
    }
    // The seats as they are seen, from the first to the last, with a dash for an empty one: "ana -
    // eve - ".
    static std::string Seats(const MatchmakingWindow& window) {
        std::string ids;
        for (const Ref<MatchmakingWindowTabElement>& seat : window.currentTab->players) {
            ids += seat->data ? seat->data->Id + " " : "- ";
        }
        return ids;
    }
};

}

TEST_F(MatchmakingWindowTest, a_player_sees_his_opponents_come_and_go_and_the_match_begin) {
    data.RemoteConfig().LevelUnlockThemesFlow = "b";
    data.Player().SetXpAmount(300);
    const Ref<MatchmakingWindow> window = Open({.playerCount = 4, .prize = 180});
    EXPECT_EQ(MainManager::I->State(), GameState::MatchMaking);
    ComeToTable();
    server.Say(R"({"event":"playerEntered","player":{"Id":"bob","firstName":"Bob"}})");
    // Bob is told of twice on purpose; he must not take a second seat.
    server.Say(R"({"event":"playerEntered","player":{"Id":"bob","firstName":"Bob"}})");
    server.Say(R"({"event":"playerEntered","player":{"Id":"eve","firstName":"Eve"}})");
    Wait(0.1);
    EXPECT_EQ(Seats(*window), "ana bob eve - ");
    EXPECT_EQ(PW1916_XpEarnedCondition(data.Player()).GetXpBefore(), 300) << "what he gains is told later";
    SimplePlayerInfo leaver;
    leaver.Id = "bob";
    network.OnPlayerLeft.Raise(leaver);
    // Nobody moves up: Eve stays in the third seat and the second is free again.
    EXPECT_EQ(Seats(*window), "ana - eve - ");
    EXPECT_FALSE(window->matchStart);

    // The match has an order of its own, eve, dan, ana, zoe. On the screen Ana stays first and Eve
    // third, and the newcomers fill the gaps.
    data.Match().players = {SimplePlayerInfo(), SimplePlayerInfo(), SimplePlayerInfo(), SimplePlayerInfo()};
    for (const auto& [seat, id] : {std::pair{0, "eve"}, {1, "dan"}, {2, "ana"}, {3, "zoe"}})
        data.Match().players[static_cast<std::size_t>(seat)].Id = id;
    network.OnMatchStart.Raise(true, false);
    EXPECT_TRUE(window->matchStart);
    EXPECT_EQ(Seats(*window), "ana dan eve zoe ");
    window->CloseWindow(true);
    EXPECT_TRUE(window->IsActive()) << "a match that has begun goes on";

    window->CloseMatchmaking();
    ComeToTable();
    // The one guest is from the first time at the table; the second call must not add another.
    EXPECT_EQ(table.guests, 1) << "who has stopped waiting goes to no table";
}

TEST_F(MatchmakingWindowTest, the_back_key_answers_a_question_and_does_not_end_the_search_below_it) {
    const Ref<MatchmakingWindow> window = Open({.playerCount = 2});
    // Makes the search one that can be left. Otherwise the back key could not end it anyway, and
    // the last check would prove nothing.
    window->currentTab->SetCrossButton(true);
    EXPECT_TRUE(window->currentTab->CanLeave());
    DialogManager::Instance->ShowPlayerLeftDialog({}, "Bob", {});
    Wait(1);
    Keys::Press(Keys::Key::Back);
    Wait(1);
    EXPECT_FALSE(DialogManager::Instance->CheckOpenDialogsExists());
    EXPECT_TRUE(window->IsActive());
}

// Neither in his first match, nor where somebody has come and gone.
TEST_F(MatchmakingWindowTest, nobody_is_kept_where_nobody_comes) {
    data.User().gamesAmount.total = 0;
    const Ref<MatchmakingWindow> window = Open({.playerCount = 2});
    SimplePlayerInfo bob;
    bob.Id = "bob";
    // The limit lies between 9.5 and 10.5 seconds alone. Bob's coming shuts the way out, even for
    // 12 seconds, and his leaving starts the wait from the beginning, which the second round
    // shows.
    for (int i = 0; i < 2; ++i) {
        Wait(9.5);
        EXPECT_FALSE(window->currentTab->CanLeave());
        Wait(1);
        EXPECT_TRUE(window->currentTab->CanLeave());
        network.OnPlayerEnter.Raise(bob);
        EXPECT_FALSE(window->currentTab->CanLeave());
        Wait(12);
        EXPECT_FALSE(window->currentTab->CanLeave()) << "a match is about to begin";
        network.OnPlayerLeft.Raise(bob);
    }
}

TEST_F(MatchmakingWindowTest, who_is_asked_for_another_match_is_away_until_he_comes) {
    const Ref<MatchmakingWindow> window = Open({.playerCount = 2});
    // Ana is second in the match but is still shown in the first seat.
    for (const std::string id : {"bob", "ana"}) data.Match().players.emplace_back().Id = id;
    window->InitReplay();
    EXPECT_EQ(Seats(*window), "ana bob ");
    EXPECT_TRUE(window->currentTab->players[1]->isAway);
    // The first player of the match is Bob, who is the one away.
    network.OnPlayerEnter.Raise(data.Match().players[0]);
    EXPECT_FALSE(window->currentTab->players[1]->isAway);

    window->ShowTournamentMatchmaking();
    EXPECT_EQ(Seats(*window), "ana bob ") << "they are known before";
    EXPECT_FALSE(window->currentTab->players[1]->isAway);
}

TEST_F(MatchmakingWindowTest, a_broken_line_ends_a_search_on_the_server_which_hears_of_it_later) {
    SignIn();
    const Ref<MatchmakingWindow> window = Open({.playerCount = 2});
    MainManager::I->OnLostConnectionMain.Raise();
    EXPECT_FALSE(window->IsActive());
    // The window closes at once, but the message goes out later, so the names are taken again and
    // again until it is among them.
    const auto hasLeft = [this] {
        return std::ranges::any_of(server.TakeNames(),
                                   [](const auto& name) { return name == "matchmakingLeave"; });
    };
    while (!hasLeft()) Wait(0.05);

    window->ShowWindow({.playerCount = 2, .isOffline = true});
    MainManager::I->OnLostConnectionMain.Raise();
    EXPECT_TRUE(window->IsActive()) << "bots need no line";

    window->ShowWindow({.playerCount = 2});
    // From here on a broken line concerns a match and no longer a search, so the window has to
    // stay.
    data.Match().TakeSeat();
    MainManager::I->OnLostConnectionMain.Raise();
    EXPECT_TRUE(window->IsActive()) << "he has a seat";
}

TEST_F(MatchmakingWindowTest,
       the_stakes_of_a_local_match_fly_once_everybody_sits_and_nobody_falls_below_zero) {
    // Less than the stake of 50, so that taking all of it would leave -20.
    data.User().dominoChipsAmount = 30;
    OfflineRoomData& room = data.OfflineRoom();
    Set(room.DominoType(), DominoMatchType::Draw);
    Set(room.PlayersMin(), 4);
    Set(room.PlayersMax(), 4);
    Set(room.Bet, 50);
    Set(room.wager, 50);
    ShowDialogs();
    SeatLocalBots(data);
    const Ref<MatchmakingWindow> window = DialogManager::Instance->matchmakingWindowA;
    window->ShowWindow({.playerCount = 4, .isOffline = true});
    const AsyncResult<> hasFlown;
    window->Start(window->CurrencyAnimationForLocalMatch(hasFlown));
    while (data.User().dominoChipsAmount > 0) Wait(0.05);
    // The chips have just reached zero, and by then all four must be seated, though the stakes are
    // still flying.
    EXPECT_EQ(Seats(*window), "ana bot1 bot2 bot3 ");
    EXPECT_FALSE(window->DoneMoving());
    while (hasFlown.IsPending()) Wait(0.05);
    EXPECT_TRUE(hasFlown.IsDone());
    EXPECT_TRUE(window->DoneMoving());
    // The seat shows what is left to him, which is nothing and not a number below it.
    EXPECT_EQ(window->currentTab->players[0]->fee->text, "0");
}
