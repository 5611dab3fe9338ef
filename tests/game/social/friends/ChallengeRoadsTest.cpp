/*
 * Lets two friends challenge each other through one server and disturbs them at different stages.
 * Ana plays in the game itself, while Rui is a scripted player who sends bare requests. A round
 * begins with a challenge from one side, waits for the stage it wants, lets a mishap happen, and
 * ends in ExpectQuietMenu, which also prepares the next round. Chips are compared before and after
 * the rounds, so that a wager lost on the way would show.
 */
#include "engine/scene/Scenes.h"
#include "game/core/TableEntrance.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/cards/MainMenuButtonScript.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/scenery/RoomLoader.h"
#include "game/social/friends/ChallengeDialogs.h"
#include "tests/game/net/OnlineGame.h"

#include <array>

namespace {

constexpr std::string_view room = "573586ead33b868bc1134654"; // with a wager

// A dialog can be found in the scenes and yet be hidden, so being there is not enough.
template<class Dialog>
bool IsOpen() {
    const Ref<Dialog> dialog = Scenes::Find<Dialog>();
    return dialog && dialog->IsShown();
}

// Rui challenges Ana, and something comes between.
class ChallengeRoadsTest : public OnlineGame {
public:
    // --- What comes between
    void HeTakesItBack() { rui->Ask("challengeLeft"); }
    // Drops his connection without any message to the server. ExpectQuietMenu opens it again for
    // the next round.
    void HeIsCutOff() { rui->main.reset(); }
    // The server comes back after a second, so that the rounds which follow can connect again.
    void AllAreCutOff() {
        server->SetWithinReach(false);
        Wait(1);
        server->SetWithinReach(true);
    }
    void HerGameIsKilled() {
        KillGame();
        OpenGame();
    }

protected:
    // Signs both players in and opens the menu with Ana's account. It has to run first in a test,
    // since the requests of Rui need the id and key that it stores.
    void OpenFriends() {
        Own<ScriptedPlayer> me = Make<ScriptedPlayer>(server->Address());
        me->SignIn("signin/facebook/test-token-of-ana");
        rui->SignIn("signin/facebook/test-token-of-rui");
        ASSERT_TRUE(WaitUntil(5, [&] { return me->main && me->main->IsOpen(); }));
        // Has to come before the move below, after which me no longer owns the player.
        ana = {me->id, me->key};
        OpenMenu(std::move(me));
    }
    void ChallengeAna() {
        // What he heard in earlier rounds would otherwise satisfy a later wait at once.
        rui->pushes.clear();
        AskAna(room);
        ASSERT_TRUE(WaitUntil(5, &IsOpen<ChallengeFriendDialog>));
    }
    // Sends his request without waiting for her game to show it, which the test of crossing
    // challenges needs.
    void AskAna(std::string_view hisRoom) {
        rui->Ask("challenge",
                 Json::Object().Add("templateId", hisRoom).Add("friendId", ana.id).Add("friendKey", ana.key));
    }
    // She asks him, and hears it once he has answered.
    void ChallengeRui() {
        rui->pushes.clear();
        // She is the challenger herself here, and the data has to say so before her request goes
        // out.
        Data().Challenge().challengerId = ana.id;
        Network().ChallengeFriend(room, rui->id, rui->key, "Rui");
    }
    // 1 accepts and 0 refuses.
    void AnswerAna(int yes) {
        rui->Ask("challengeAnswer", Json::Object().Add("challengerId", ana.id).Add("answer", yes));
    }
    // Uses the roomId that he was given, so wait until he has heard of the accepted challenge
    // before calling it.
    void ComeToTable() {
        rui->Ask("challengeJoin", Json::Object().Add("roomId", rui->room["roomId"]).Add("tableIndex", 0));
    }
    // The end of a round: the menu is back and nothing of the challenge is left, neither a dialog
    // nor a loading cover, an open challenge, a wager or a scene name. It then clears up for the
    // next round.
    void ExpectQuietMenu() {
        EXPECT_TRUE(WaitUntil(40, [] { return MainManager::PresentState() == GameState::MainMenu; }));
        // Gives late messages and delayed steps time to show themselves before the checks.
        Wait(8);
        EXPECT_FALSE(IsOpen<ChallengeFriendDialog>() || IsOpen<ChallengeInProgressDialog>() ||
                     IsOpen<ChallengeStartDialog>());
        EXPECT_FALSE(DialogManager::Instance->IsLoading());
        EXPECT_FALSE(Data().Challenge().IsOpen());
        EXPECT_FALSE(Data().Match().IsChallenge);
        EXPECT_EQ(Data().Room().wager, 0);
        EXPECT_EQ(Data().Room().sceneName, "");
        // A loaded room is right while she looks at rooms or at the offline game screen; on other
        // windows none may remain.
        const bool isAtRooms =
            MenuHistory::IsInRoomScroll() || MenuHistory::CurrentWindow() == WindowType::OfflineGameScreen;
        EXPECT_TRUE(isAtRooms || RoomLoader::I->CurrentName().empty());
        DialogManager::Instance->CloseAllOpenDialogs(); // which tell her what has happened
        // He may have lost his connection in this round, and needs one to ask or answer in the
        // next.
        if (!rui->main || !rui->main->IsOpen()) rui->OpenMain();
        Wait(2);
    }

    struct Friend {
        std::string id, key;
    };
    Friend ana;
    Own<ScriptedPlayer> rui = Make<ScriptedPlayer>(server->Address());
};

}

// Four mishaps at three stages make twelve rounds, all with Rui as the challenger. After them one
// challenge is played to its end, begun while Ana is in another scene.
TEST_F(ChallengeRoadsTest, lead_back_to_the_menu_whatever_comes_between_and_cost_nothing) {
    struct Mishap {
        const char* name;
        void (ChallengeRoadsTest::*happen)();
    };
    struct Stage {
        const char* name;
        bool (*isNow)();
    };
    // In the order in which a challenge passes through them. The first is reached as soon as the
    // dialog is open, the other two need her consent.
    constexpr std::array stages = {
        Stage{"asked", &IsOpen<ChallengeFriendDialog>}, Stage{"accepted", &IsOpen<ChallengeStartDialog>},
        Stage{"on the way", [] { return MainManager::PresentState() == GameState::MatchMaking; }}};
    constexpr std::array mishaps = {Mishap{"he takes it back", &ChallengeRoadsTest::HeTakesItBack},
                                    Mishap{"he is cut off", &ChallengeRoadsTest::HeIsCutOff},
                                    Mishap{"all are cut off", &ChallengeRoadsTest::AllAreCutOff},
                                    Mishap{"her game is killed", &ChallengeRoadsTest::HerGameIsKilled}};
    OpenFriends();
    const std::uint64_t chips = Data().User().dominoChipsAmount;
    for (const Mishap& mishap : mishaps) {
        for (const Stage& stage : stages) {
            SCOPED_TRACE(fmt::format("{}, {}", stage.name, mishap.name));
            ChallengeAna();
            // At the stage "asked" the condition holds already, and pressing yes would lead past
            // it.
            if (!stage.isNow()) Scenes::Find<ChallengeFriendDialog>()->YesPressed();
            ASSERT_TRUE(WaitUntil(10, stage.isNow));
            (this->*mishap.happen)();
            ExpectQuietMenu();
            // A failed ASSERT in a helper leaves just that helper, so the loop has to stop by
            // itself.
            if (HasFailure()) return;
        }
    }
    EXPECT_EQ(Data().User().dominoChipsAmount, chips);

    // The wheel is a scene of its own, which has to be gone once the match has been played.
    MainMenuManager::I->menuHistory->GoToScene(MainMenuButtonScript::SpinWheelSceneKey);
    Wait(3);
    ASSERT_TRUE(Scenes::IsLoaded(MainMenuButtonScript::SpinWheelSceneKey));
    ChallengeAna();
    Scenes::Find<ChallengeFriendDialog>()->YesPressed();
    ASSERT_TRUE(WaitUntil(5, [&] { return rui->HasHeard("challengeAccepted"); }));
    ComeToTable();
    // The long limit leaves room for a whole match, up to its victory screen.
    EXPECT_TRUE(WaitUntil(3000, [] { return Level::I && Level::I->VictoryScreen; }));
    EXPECT_FALSE(Scenes::IsLoaded(MainMenuButtonScript::SpinWheelSceneKey));
}

// The other direction: Ana asks, and each of the four mishaps comes once before and once after his
// consent, which makes eight rounds.
TEST_F(ChallengeRoadsTest, lead_back_whatever_the_friend_does_before_the_match) {
    OpenFriends();
    const std::uint64_t chips = Data().User().dominoChipsAmount;
    for (const bool isAccepted : {false, true}) {
        for (const auto happen : {&ChallengeRoadsTest::HeTakesItBack, &ChallengeRoadsTest::HeIsCutOff,
                                  &ChallengeRoadsTest::AllAreCutOff, &ChallengeRoadsTest::HerGameIsKilled}) {
            SCOPED_TRACE(isAccepted);
            ChallengeRui();
            ASSERT_TRUE(WaitUntil(5, &IsOpen<ChallengeInProgressDialog>));
            if (isAccepted) {
                AnswerAna(1);
                ASSERT_TRUE(WaitUntil(5, &IsOpen<ChallengeStartDialog>));
            } else if (happen == &ChallengeRoadsTest::HeTakesItBack) {
                // Before he has accepted, his way out is to refuse, so his no goes ahead of the
                // message that he has left.
                AnswerAna(0);
            }
            (this->*happen)();
            ExpectQuietMenu();
            if (HasFailure()) return;
        }
    }
    EXPECT_EQ(Data().User().dominoChipsAmount, chips);
}

// As it does for maintenance.
TEST_F(ChallengeRoadsTest, lead_to_no_table_while_the_whole_game_ends) {
    OpenFriends();
    ChallengeAna();
    Scenes::Find<ChallengeFriendDialog>()->YesPressed();
    ASSERT_TRUE(WaitUntil(5, &IsOpen<ChallengeStartDialog>));
    // Switched off while the start dialog is open, so that a step to the table which is still
    // waiting would show as a change of state.
    MainManager::I->Object().SetActive(false);
    Wait(4);
    EXPECT_EQ(MainManager::PresentState(), GameState::MainMenu);
}

TEST_F(ChallengeRoadsTest, end_without_a_word_if_she_has_not_answered_for_a_minute) {
    OpenFriends();
    ChallengeAna();
    // Five seconds more than the minute, for the message to arrive.
    ASSERT_TRUE(WaitUntil(65, [&] { return rui->HasHeard("challengeRejected"); }));
    Wait(2);
    // Has to be checked before ExpectQuietMenu, which closes whatever dialog is open.
    EXPECT_FALSE(DialogManager::Instance->CheckOpenDialogsExists()) << "he has taken nothing back";
    ExpectQuietMenu();
}

// By the time that either game hears of the other's challenge it waits for an answer, and says no to all.
TEST_F(ChallengeRoadsTest, lead_to_one_table_if_both_ask_at_once_for_the_same_match) {
    OpenFriends();
    const std::uint64_t chips = Data().User().dominoChipsAmount;
    // Both requests are sent before either is answered. He refuses hers as soon as he hears it,
    // just as her game refuses his.
    const auto askEachOther = [this](std::string_view hisRoom) {
        ChallengeRui();
        AskAna(hisRoom);
        ASSERT_TRUE(WaitUntil(5, [&] { return rui->HasHeard("challengeFriend"); }));
        AnswerAna(0);
    };
    // Another room than hers, so the two challenges do not match and both refusals count.
    askEachOther("zezeda-rirav-2");
    ASSERT_TRUE(WaitUntil(5, [&] { return rui->HasHeard("challengeRejected"); }));
    ExpectQuietMenu();
    for (const auto happen : {&ChallengeRoadsTest::HeTakesItBack, &ChallengeRoadsTest::HeIsCutOff,
                              &ChallengeRoadsTest::AllAreCutOff, &ChallengeRoadsTest::HerGameIsKilled}) {
        // The same room on both sides: now the start dialog has to open in spite of the refusals.
        askEachOther(room);
        ASSERT_TRUE(WaitUntil(5, &IsOpen<ChallengeStartDialog>));
        (this->*happen)();
        ExpectQuietMenu();
        if (HasFailure()) return;
    }
    EXPECT_EQ(Data().User().dominoChipsAmount, chips);
    // The last time without a mishap, to see that both arrive: she has a level and he hears that
    // the room is ready.
    askEachOther(room);
    ASSERT_TRUE(WaitUntil(5, [&] { return rui->HasHeard("challengeAccepted"); }));
    EXPECT_TRUE(WaitUntil(60, [&] { return Level::I && rui->HasHeard("roomIsReady"); }));
}
