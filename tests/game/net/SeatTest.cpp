/*
 * Checks that a seat at a table survives lost connections, a killed game and other disturbances,
 * or that the player is told in the menu when it does not. A test signs both players in with
 * ComeIn, brings them together with FindOpponent, makes trouble and then waits with ExpectBothPlay
 * or looks for the menu and a dialog. The player's traffic runs over two lines that can be cut,
 * menuLine and line, while the opponent speaks to the server directly. Tests with several matches
 * must set the opponent's count of moves back, as ExpectBothPlay relies on it.
 */
#include "engine/input/Keys.h"
#include "engine/ui/Button.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/menu/search/MatchmakingWindowTab.h"
#include "game/social/friends/ChallengeDialogs.h"
#include "game/social/sharing/UIShareButton.h"
#include "game/ui/dialogs/UniversalYesNoDialog.h"
#include "tests/game/net/OnlineGame.h"

namespace {

// Between the moment at which the server has seated him and his first tile something happens to the player.
// His lines to the menu and to the table may both be bad.
class SeatTest : public OnlineGame {
protected:
    SeatTest() {
        // The settings name menuLine as the server, so the menu's connection can be cut, whereas
        // the other player gets the server's own address and is not touched by a cut. The doubled
        // braces are fmt's way to print one.
        servers->settings = fmt::format(R"({{"server":"{}"}})", menuLine->Address());
        entrance = servers->Address();
        other = Make<ScriptedPlayer>(server->Address());
    }

    // He is in the menu, and somebody else seeks players too.
    void ComeIn(std::string_view me = "register/guest?userName=Ana",
                std::string_view friendOfHis = "register/guest?userName=Rui") {
        Own<ScriptedPlayer> account = Make<ScriptedPlayer>(server->Address());
        account->SignIn(me);
        other->SignIn(friendOfHis);
        ASSERT_TRUE(WaitUntil(5, [this] { return other->main && other->main->IsOpen(); }));
        OpenMenu(std::move(account));
    }
    void Seek() {
        const std::vector<RoomFromServerData>& rooms = Data().RoomsCollection().CurrentRoomFromServerData();
        const auto chosen = std::ranges::find(rooms, room, &RoomFromServerData::_id);
        ASSERT_NE(chosen, rooms.end());
        MatchStartConfig::Room(*chosen, DominoMatchType::AllFive).Begin(Data());
        MainManager::I->LoadGameScene(Data().Room(), false);
    }
    void FindOpponent() {
        other->pushes.clear();
        // The opponent asks first and is already waiting when the player begins to seek. His old
        // pushes are dropped beforehand, so that later checks of what he has heard concern this
        // match.
        other->Ask("chooseRoom", Json::Object().Add("templateId", room));
        Seek();
        ASSERT_TRUE(WaitUntil(20, [] { return Data().Match().HasSeat(); }));
    }
    void LoseLines(double seconds) {
        for (CutLine* each : {&*menuLine, &*line}) each->Cut(seconds);
        Wait(seconds);
    }
    bool IsSearchOpen() const { return DialogManager::Instance->matchmakingWindowA->IsActive(); }
    // Once he can read it.
    static bool IsTold(UniversalDialogType type) {
        const DialogManager& dialogs = *DialogManager::Instance;
        return dialogs.DialogOfTypeExist(type) && !dialogs.IsLoading();
    }

    // Each has laid a tile.
    void ExpectBothPlay() {
        // The opponent's moves stay counted from one match to the next until a test sets them to
        // 0; with a count from an earlier match the first condition would hold too soon.
        EXPECT_TRUE(WaitUntil(
            120, [this] { return other->moves > 0 && Level::I && Data().Match().table.Train().size() > 2; }));
        EXPECT_EQ(Data().Match().players.size(), 2u);
        EXPECT_TRUE(Data().Match().HasSeat());
    }
    void GoToMenu() {
        Network().LeaveGameViaDoor({}, Data().Room().GetCurrentRoomId());
        MainManager::I->LocalLoadMainMenu();
        ASSERT_TRUE(WaitUntil(30, [] { return MainManager::PresentState() == GameState::MainMenu; }));
    }
    void LeaveMatch() {
        GoToMenu();
        Wait(3);
        DialogManager::Instance->CloseAllOpenDialogs();
        other->Ask("matchmakingLeave", Json::Object().Add("leftForever", 1));
        other->moves = 0;
        Wait(1);
    }

    static constexpr const char* room = "zezeda-rirav-2";
    // Members are initialised before the constructor's body runs, which is why that body can
    // already put this address into the settings.
    Own<CutLine> menuLine = Make<CutLine>(server->Address());
    Own<ScriptedPlayer> other;
};

}

TEST_F(SeatTest, is_kept_however_long_the_lines_are_gone) {
    struct Gap {
        double start; // since he has heard of his opponent
        double seconds;
    };
    ComeIn();
    // With Gap{0.9, 8} both lines go 0.9 s after the seat is known and stay away for 8 s; after
    // that the game has to reach the table without help.
    for (const Gap& gap : {Gap{0, 3.5}, Gap{0.9, 8}, Gap{2.1, 8}, Gap{2.4, 1}, Gap{3.7, 12}}) {
        SCOPED_TRACE(fmt::format("{} s after {} s", gap.seconds, gap.start));
        FindOpponent();
        Wait(gap.start);
        LoseLines(gap.seconds);
        ExpectBothPlay();
        // An assertion in a helper returns from that helper alone, so the test has to stop itself
        // before the next round builds on a failed one.
        if (HasFailure()) return;
        LeaveMatch();
    }
}

TEST_F(SeatTest, is_kept_by_a_game_that_is_killed) {
    ComeIn();
    // Nothing is pressed after OpenGame: the restarted game must find the way to its table by
    // itself, whether it was killed at once or 2.6 s after it knew of the seat.
    for (const double start : {0.0, 1.8, 2.6}) {
        SCOPED_TRACE(start);
        FindOpponent();
        Wait(start);
        KillGame();
        OpenGame();
        ExpectBothPlay();
        if (HasFailure()) return;
        LeaveMatch();
    }
}

TEST_F(SeatTest, is_kept_by_a_player_who_shares_his_new_level_on_the_way_there) {
    ComeIn();
    FindOpponent();
    ASSERT_TRUE(WaitUntil(10, [] { return !Data().Match().players.empty(); }));
    DialogManager::Instance->ShowLevelDialog("", 2);
    Wait(0.5);
    Scenes::Find<UIShareButton>()->Object().Get<Button>()->Click();
    ExpectBothPlay();
}

// The answer to "Play" is lost with the line, and with it the news that somebody was there at once.
TEST_F(SeatTest, found_for_a_search_that_ended_with_the_line_leads_him_back_from_the_menu) {
    ComeIn();
    other->Ask("chooseRoom", Json::Object().Add("templateId", room));
    Wait(1);
    menuLine->CutAt(2, true);
    Seek();
    // The search must close and the poor connection be told first; nothing is pressed afterwards,
    // so the menu itself has to take him to the table.
    ASSERT_TRUE(WaitUntil(5, [this] { return !IsSearchOpen(); }));
    EXPECT_TRUE(WaitUntil(5, [] { return IsTold(UniversalDialogType::PoorConnection); }));
    ExpectBothPlay();
}

// As above, after a match.
TEST_F(SeatTest, found_for_who_plays_again_leads_him_on_from_his_results) {
    ComeIn();
    FindOpponent();
    // A whole match is played to its end, for which up to 3000 s are allowed. The opponent's moves
    // from it are then cleared, or ExpectBothPlay would be content with them.
    ASSERT_TRUE(WaitUntil(3000, [] { return Level::I && Level::I->VictoryScreen; }));
    Wait(3);
    other->moves = 0;
    other->Ask("chooseRoom", Json::Object().Add("templateId", room));
    Wait(1);
    menuLine->CutAt(2, true);
    Level::I->InitPlayAgain(false);
    Wait(2);
    ExpectBothPlay();
}

// He has heard of his opponent, and nothing of the way to the table. It waits only for so long.
TEST_F(SeatTest, on_the_way_to_which_he_was_cut_off_for_too_long_is_told_about) {
    ComeIn();
    other->Ask("chooseRoom", Json::Object().Add("templateId", room));
    Wait(1);
    menuLine->CutAt(3, false);
    Seek();
    ASSERT_TRUE(WaitUntil(5, [] { return Data().Match().HasSeat(); }));
    Wait(0.2);
    // The menu's line stays away for 45 s and the wait lasts 60 s, so the notice may come during
    // the outage or after it, but it has to find him in the menu.
    menuLine->Cut(45);
    EXPECT_TRUE(WaitUntil(60, [] { return IsTold(UniversalDialogType::Notification); }));
    EXPECT_EQ(MainManager::PresentState(), GameState::MainMenu);
}

TEST_F(SeatTest, that_is_gone_by_the_time_he_comes_is_told_about) {
    ComeIn();
    const std::uint64_t chips = Data().User().dominoChipsAmount;
    // More than one line of this user at the server means that the table's has joined the menu's.
    // The first round lets the opponent leave as soon as the seat is known, the second not before
    // that.
    const auto isAtTable = [this] { return server->LinesOf(Data().User().userId).size() > 1; };
    for (const bool isOnHisWay : {false, true}) {
        FindOpponent();
        if (isOnHisWay) ASSERT_TRUE(WaitUntil(5, isAtTable));
        other->Ask("matchmakingLeave", Json::Object().Add("leftForever", 1));
        EXPECT_TRUE(WaitUntil(20, [] { return MainManager::PresentState() == GameState::MainMenu; }));
        EXPECT_TRUE(WaitUntil(5, [] { return IsTold(UniversalDialogType::Notification); }));
        Wait(5);
        DialogManager::Instance->CloseAllOpenDialogs();
        EXPECT_FALSE(Data().Match().HasSeat());
        // A match that did not take place must cost nothing.
        EXPECT_EQ(Data().User().dominoChipsAmount, chips);
    }
}

TEST_F(SeatTest, can_be_given_up_while_the_line_is_gone) {
    ComeIn();
    FindOpponent();
    const Ref<MatchmakingWindow> search = DialogManager::Instance->matchmakingWindowA;
    EXPECT_FALSE(search->currentTab->CanLeave());
    const auto pressBack = [this] {
        Keys::Press(Keys::Key::Back);
        Wait(0.5);
        EXPECT_TRUE(IsTold(UniversalDialogType::MatchLeave));
    };
    // While the menu's line is gone he may leave; once it is back the question goes away by itself
    // and leaving is barred again. Cut without a time ends the 60 s early.
    menuLine->Cut(60);
    Wait(0.5);
    EXPECT_TRUE(search->currentTab->CanLeave());
    pressBack();
    menuLine->Cut();
    EXPECT_TRUE(WaitUntil(5, [] { return !IsTold(UniversalDialogType::MatchLeave); })) << "he is awaited";
    EXPECT_FALSE(search->currentTab->CanLeave());

    // The table's line stays cut for 60 s, longer than the waits up to the check of what the
    // opponent has heard (at most 26 s), so the news of his leaving must get there through the
    // menu's line.
    menuLine->Cut(60);
    line->Cut(60);
    Wait(0.5);
    pressBack();
    Scenes::Find<UniversalYesNoDialog>()->Object().Find("card/buttons/yes")->Get<Button>()->Click();
    ASSERT_TRUE(WaitUntil(20, [] { return MainManager::PresentState() == GameState::MainMenu; }));
    menuLine->Cut();
    EXPECT_TRUE(WaitUntil(5, [this] { return other->HasHeard("129"); })) << "nobody waits for him";
    Wait(10);
    EXPECT_EQ(MainManager::PresentState(), GameState::MainMenu);
}

// His line is back once it has been given to a bot.
TEST_F(SeatTest, for_which_he_did_not_want_to_wait_does_not_disturb_him_in_the_menu) {
    ComeIn();
    FindOpponent();
    ExpectBothPlay();
    line->Cut(120);
    ASSERT_TRUE(WaitUntil(30, [] { return IsTold(UniversalDialogType::WarningNoInternetRetry); }));
    Scenes::Find<UniversalYesNoDialog>()->NoPressed();
    ASSERT_TRUE(WaitUntil(30, [] { return MainManager::PresentState() == GameState::MainMenu; }));
    Network().DisposeGameSocket(); // as when he shares something: it no longer looks for its way back
    // These 120 s begin after the line was cut for 120 s, so they reach beyond its return, and the
    // player must still be in the menu throughout.
    EXPECT_FALSE(WaitUntil(120, [] { return MainManager::PresentState() != GameState::MainMenu; }));

    other->Ask("matchmakingLeave", Json::Object().Add("leftForever", 1));
    other->moves = 0;
    Wait(1);
    FindOpponent();
    ExpectBothPlay();
}

// Nobody has to wait for him, and his next match is not taken for the one that he has left.
TEST_F(SeatTest, at_a_table_is_given_up_by_its_door_whatever_becomes_of_the_lines) {
    struct Trouble {
        const char* name;
        std::function<void()> begin;
        std::function<void()> end = [] {}; // once he is in the menu
    };
    const Trouble troubles[] = {
        {"none", [] {}},
        {"the table's line is gone", [this] { line->Cut(20); }},
        {"the menu's line is gone, and the table has just heard something else",
         [this] {
             menuLine->Cut(40);
             Network().SendToGameSocket("pi");
             Wait(0.1);
         }},
        {"the table does not hear it", [this] { line->CutAt(1, true); }},
        {"nobody hears it", [this] { line->CutAt(1, true), menuLine->CutAt(1, true); }},
        {"he seeks others before anybody hears it", [this] { line->FallSilent(), menuLine->FallSilent(); },
         [this] {
             // He seeks again while both lines are silent, and a second later they are cut. The
             // opponent must still hear that the old match was given up.
             Seek();
             Wait(1);
             line->Cut(), menuLine->Cut();
         }},
        {"both lines are gone", [this] { line->Cut(8), menuLine->Cut(8); }},
    };
    ComeIn();
    for (const Trouble& trouble : troubles) {
        SCOPED_TRACE(trouble.name);
        FindOpponent();
        ExpectBothPlay();
        if (HasFailure()) return;
        other->pushes.clear();
        trouble.begin();
        GoToMenu();
        trouble.end();
        // The news has 15 s from here: when both lines are cut for 8 s, they are back in time to
        // bring it.
        EXPECT_TRUE(WaitUntil(15, [this] { return other->HasHeard("playerLeft"); }));
        // The longest cut of the menu's line is 40 s, so 45 s suffice for the connection to return
        // before the next round.
        ASSERT_TRUE(WaitUntil(45, [] { return !Situation::LostConnectionMain(); }));
        Wait(1);
        DialogManager::Instance->CloseAllOpenDialogs();
        other->moves = 0;
    }
}

// He has left something else just before, and the answer is still on its way.
TEST_F(SeatTest, is_not_sought_any_more_when_a_search_has_ended) {
    const auto leaveMatch = [this] {
        FindOpponent();
        ExpectBothPlay();
        server->menuMischief.delay = 4;
        GoToMenu();
    };
    const auto leaveSearch = [this] {
        // The opponent leaves first, so this search finds nobody and can be closed by its window.
        other->Ask("matchmakingLeave", Json::Object().Add("leftForever", 1));
        server->menuMischief.delay = 4;
        Seek();
        Wait(1);
        DialogManager::Instance->matchmakingWindowA->CloseWindow(true);
    };
    const auto isInMenu = [] { return MainManager::PresentState() == GameState::MainMenu; };
    ComeIn();
    // The list's type is deduced from the first entry, which is therefore spelled out; the braces
    // let the second be converted to it.
    for (const std::function<void()>& leave : {std::function<void()>(leaveMatch), {leaveSearch}}) {
        leave();
        if (HasFailure()) return;
        Wait(1);
        Seek();
        Wait(1);
        // The refusal is raised here by hand, while the answer to the earlier leaving may still be
        // delayed by 4 s. For 30 s after it he must stay in the menu, and the server must hold no
        // seat for him.
        Network().OnRoomRefused.Raise();
        ASSERT_TRUE(WaitUntil(5, isInMenu));
        server->menuMischief.delay = 0;
        EXPECT_FALSE(WaitUntil(30, [&] { return !isInMenu(); }));
        EXPECT_FALSE(server->HasSeat(Data().User().userId));
        DialogManager::Instance->CloseAllOpenDialogs();
    }
}

// Both have agreed, and he is on his way.
TEST_F(SeatTest, with_a_friend_that_does_not_come_about_is_told_about_in_the_menu) {
    ComeIn("signin/facebook/test-token-of-ana", "signin/facebook/test-token-of-rui");
    const UserData& me = Data().User();
    // Built after ComeIn, because it needs the ids and keys that signing in brings; the same
    // challenge serves the later rounds and the recall.
    const Json challenge = Json::Object()
                               .Add("templateId", room)
                               .Add("friendId", me.userId)
                               .Add("friendKey", me.userKey)
                               .Add("challengerId", other->id)
                               .Add("challengerKey", other->key);
    const auto meet = [&] {
        other->pushes.clear();
        other->Ask("challenge", challenge);
        ASSERT_TRUE(WaitUntil(5, [] { return static_cast<bool>(Scenes::Find<ChallengeFriendDialog>()); }));
        Wait(0.5);
        Scenes::Find<ChallengeFriendDialog>()->YesPressed();
        ASSERT_TRUE(WaitUntil(10, [this] { return IsSearchOpen(); }));
    };
    struct End {
        std::function<void()> come;
        UniversalDialogType told;
    };
    // Three ways in which the match does not come about: the menu's line breaks, the friend
    // recalls the challenge, or he does nothing, which within 20 s counts as a refusal.
    const End ends[] = {
        {[this] { menuLine->Cut(); }, UniversalDialogType::PoorConnection},
        {[&] { other->Ask("challengeLeft", challenge); }, UniversalDialogType::RecalledChallenge},
        {[] {}, UniversalDialogType::RejectedChallenge},
    };
    for (const End& end : ends) {
        meet();
        if (HasFailure()) return;
        Wait(1);
        end.come();
        EXPECT_TRUE(WaitUntil(20, [] { return MainManager::PresentState() == GameState::MainMenu; }));
        EXPECT_TRUE(WaitUntil(5, [&] { return IsTold(end.told); }));
        Wait(8);
        DialogManager::Instance->CloseAllOpenDialogs();
        Wait(1);
    }
    struct Trouble {
        const char* name;
        std::function<void()> come;
    };
    const Trouble troubles[] = {
        {"he was cut off on his way",
         [this] {
             ASSERT_TRUE(WaitUntil(5, [] { return Data().Match().HasSeat(); }));
             LoseLines(8);
         }},
        {"the match has begun without him",
         [this] {
             line->CutAt(4, true); // which tells him so
             ASSERT_TRUE(WaitUntil(8, [this] { return line->WasCut(); }));
             Wait(0.1);
             LoseLines(25);
         }},
        {"he has heard nothing of his seat", [this] { menuLine->CutAt(1, true); }},
    };
    for (const auto& trouble : troubles) {
        SCOPED_TRACE(trouble.name);
        meet();
        if (HasFailure()) return;
        // The room here is the opponent's own member, which carries the id of the room, not the
        // fixture's constant of the same name.
        other->Ask("challengeJoin", Json::Object().Add("roomId", other->room["roomId"]).Add("tableIndex", 0));
        trouble.come();
        ExpectBothPlay();
        if (HasFailure()) return;
        LeaveMatch();
    }
}
