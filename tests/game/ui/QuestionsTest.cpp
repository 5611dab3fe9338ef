/*
 * Opens dialogs that somebody may be waiting on and closes them by the back key, by a change of
 * state or by the end of whoever asked. The table of kinds gives, for each dialog, the answer
 * expected from the back key, and the first two tests run through all rows. Later tests put
 * several dialogs together: a question that somebody waits for is kept and asked again after
 * another has come between. The state of the game matters throughout, as it decides whether some
 * dialogs may open and stay.
 */
#include "engine/draw/Screen.h"
#include "engine/input/Keys.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasPainter.h"
#include "engine/ui/Graphic.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/data/MiniGamesData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/menu/MenuHistory.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/UniversalYesNoDialog.h"
#include "game/ui/windows/BackKey.h"
#include "game/ui/windows/WindowService.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

namespace {

using Type = UniversalDialogType;
using Action = const Callback<>&;

// A kind of dialog, opened with what follows on its first and on its second button.
struct Kind {
    const char* name;
    // A plain function pointer, so the lambdas in the table capture nothing and get the manager
    // and both callbacks handed in.
    void (*open)(DialogManager& dialogs, Action yes, Action no);
    std::string_view answer = {};          // that the back key gives: somebody waits for it
    GameState state = GameState::MainMenu; // in which it is seen
};

// Three sorts of rows: without an answer the back key just closes the dialog, even one with two
// callbacks such as Logout; "yes" stands where there is a single callback, as in Signout; "no"
// where the second one turns down, as in Rematch. GameTutorial hands its two callbacks over in the
// reverse order.
const Kind kinds[] = {
    {"NoInternet", [](auto& d, Action y, Action) { d.ShowNoInternetDialog(y); }},
    {"NoInternetRetry", [](auto& d, Action y, Action n) { d.ShowNoInternetDialogRetry(y, n); }},
    {"PoorConnection", [](auto& d, Action y, Action) { d.ShowPoorConnectionDialog(y); }},
    {"ServerMessage", [](auto& d, Action y, Action) { d.ShowServerMessageDialog("Hello!", y); }},
    {"Update", [](auto& d, Action y, Action) { d.ShowUpdateDialog(y); }},
    {"Notification",
     [](auto& d, Action y, Action) { d.ShowNotificationMessageDialog("thanks_title", "thanks", "claim", y); },
     "yes"},

    {"Signout", [](auto& d, Action y, Action) { d.ShowSignoutDialog(y); }, "yes"},
    {"OfflineSignIn", [](auto& d, Action y, Action) { d.ShowOfflineSignInDialog(y); }},
    {"FacebookEmail", [](auto& d, Action y, Action) { d.ShowFacebookEmailPermissionDialog(y); }},
    {"PlayGamesError", [](auto& d, Action y, Action) { d.ShowGPGErrorDialog(y); }},
    {"PlayGamesMissing", [](auto& d, Action y, Action n) { d.ShowNoGPGFoundDialog(y, n); }},
    {"GameCenterError", [](auto& d, Action y, Action) { d.ShowGCErrorDialog(y); }},
    {"ProfileLinked", [](auto& d, Action y, Action n) { d.ShowProfileLinkedDialog(y, n); }, "no"},
    {"Logout", [](auto& d, Action y, Action n) { d.ShowLogoutDialog(y, n); }},
    {"GuestDelete", [](auto& d, Action y, Action n) { d.ShowGuestDeleteDialog(y, n); }},
    {"FacebookLogin", [](auto& d, Action y, Action n) { d.ShowFacebookLoginDialog(y, n); }},

    {"MissMove", [](auto& d, Action y, Action) { d.ShowMissMoveDialog(y); }, "", GameState::Game},
    {"OversleptTwoTurns", [](auto& d, Action y, Action n) { d.ShowOversleptTwoTurnsDialog(y, n); }, "no"},
    {"MatchEnded", [](auto& d, Action y, Action n) { d.ShowMatchEndedDialog(y, n); }, "no"},
    {"OpponentLeft", [](auto& d, Action y, Action) { d.ShowOpponentLeftRoomTooEarlyDialog(y); }, "yes"},
    {"GameFocusLost", [](auto& d, Action y, Action n) { d.ShowGameFocusLostDialog(y, n); }, "",
     GameState::Game},
    {"PlayerLeft", [](auto& d, Action y, Action n) { d.ShowPlayerLeftDialog(y, "Ana", n); }, "no"},
    {"Rematch", [](auto& d, Action y, Action n) { d.ShowRematchDialog(y, "Ana", n); }, "no"},
    {"RematchRejected", [](auto& d, Action y, Action n) { d.ShowRematchOfferRejected("Ana", y, n); }, "no"},
    {"MatchLeave", [](auto& d, Action y, Action n) { d.ShowMatchLeaveDialog(y, n, {}); }, "",
     GameState::Game},
    {"TournamentLeaveBefore",
     [](auto& d, Action y, Action n) { d.ShowTournamentLeaveBeforeStartDialog(y, n); }, "",
     GameState::TournamentsLobby},
    {"TournamentLeaveAfter", [](auto& d, Action y, Action n) { d.ShowTournamentLeaveAfterStartDialog(y, n); },
     "", GameState::TournamentsLobby},

    {"PreChallengeRoom", [](auto& d, Action y, Action) { d.ShowPreChallengeRoomDialog("Ana", y); }},
    {"ChallengeInProgress", [](auto& d, Action y, Action) { d.ShowChallengeInProgressDialog("Ana", y); },
     "yes"},
    {"ChallengeFriend",
     [](auto& d, Action y, Action n) { d.ShowChallengeFriendDialog(ChallengeData(), y, n); }, "no"},
    {"RejectedChallenge", [](auto& d, Action y, Action) { d.ShowRejectedChallengeDialog("Ana", y); }},
    {"RecalledChallenge", [](auto& d, Action y, Action) { d.ShowRecalledChallengeDialog("Ana", y); }},

    {"TutorialLeave", [](auto& d, Action y, Action n) { d.ShowTutorialLeaveDialog(y, n); }, "",
     GameState::Game},
    {"TutorialSkip", [](auto& d, Action y, Action n) { d.ShowTutorialSkipDialog(y, n); }},
    {"TutorialPassed", [](auto& d, Action y, Action) { d.ShowTutorialPassedDialog(y); }},
    {"GameTutorial", [](auto& d, Action y, Action n) { d.ShowTutorialDialog(n, y); }},

    {"NewRing", [](auto& d, Action y, Action) { d.ShowNewRingDialog(y); }},
    {"BonusReward", [](auto& d, Action y, Action) { d.ShowDeepLinkBonusRewardDialog("Welcome!", "", y); },
     "yes"},
    {"BonusAlreadyUsed", [](auto& d, Action y, Action) { d.ShowDeepLinkBonusAlreadyUsedDialog(y); }, "yes"},

    {"LeaveHiLo",
     [](auto& d, Action y, Action n) { d.ShowLeaveFromMiniGamesDialog(MiniGameType::HiLo, y, n); }},
    {"SpinwheelAdsToken", [](auto& d, Action y, Action n) { d.ShowGetSpinwheelAdsTokenDialog(y, n); }, "no"},
    {"FirstFreeToken", [](auto& d, Action y, Action) { d.ShowFirstFreeTokenDialog(y); }, "yes"},

    {"Collect", [](auto& d, Action y, Action) { d.ShowCollectDialog(y); }},
    {"BuyDominoSkin", [](auto& d, Action y, Action n) { d.ShowBuyDominoSkinDialog(y, n); }},
};

// The scene in which whoever works on the dialogs sees them all.
struct QuestionsTest : testing::Test, Host {
    DataFolder folder;
    std::string answers;

    QuestionsTest() {
        Log::SetConsole(false);
        AddAllClasses();
        AddDesktopServices();
        Screen::SetSize({1920, 1080});
        Scenes::Load("Dialogs");
        Run(1);
    }
    ~QuestionsTest() override { Services::Clear(); }

    // Frames of a twentieth of a second, so the Run(0.1f) in PressBack makes two.
    static void Run(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.05f) Frames::Run(0.05);
    }
    static void PressBack() {
        Keys::Press(Keys::Key::Back);
        Run(0.1f);
    }
    static DialogManager& Dialogs() { return *DialogManager::Instance; }

    // Copies the view, not the letters, so the text must outlive the dialog; the literals passed
    // here do.
    Callback<> Answer(std::string_view answer) {
        return {this, [=, this] { answers += answer; }};
    }
    void Open(const Kind& kind) {
        answers.clear();
        // Set before the dialog is opened, because one that does not belong to the state may be
        // turned away.
        Situation::SetState(kind.state);
        kind.open(Dialogs(), Answer("yes"), Answer("no"));
    }
};

}

TEST_F(QuestionsTest, are_answered_by_the_back_key_once_if_somebody_waits_for_it) {
    for (const Kind& kind : kinds) {
        SCOPED_TRACE(kind.name);
        Open(kind);
        Run(1);
        EXPECT_TRUE(Dialogs().CheckOpenDialogsExists());
        PressBack();
        // The second press must find nothing more to answer: Rematch gives "no", not "nono".
        PressBack();
        Run(1);
        EXPECT_EQ(answers, kind.answer);
        EXPECT_FALSE(Dialogs().CheckOpenDialogsExists());
    }
}

TEST_F(QuestionsTest, wait_until_an_important_dialog_has_gone_if_somebody_waits_for_them) {
    for (const Kind& kind : kinds) {
        SCOPED_TRACE(kind.name);
        Dialogs().ShowNotificationMessageDialog("thanks_title", "thanks", "claim", Answer("note "));
        Run(1);
        // Comes while the notification is still open and unanswered. After the first press a
        // Rematch is there, and the second turns "note " into "note no"; a NoInternet does not
        // come back, and the text stays "note ".
        Open(kind);
        Run(1);
        PressBack();
        Run(1);
        EXPECT_EQ(answers, "note ");
        EXPECT_EQ(Dialogs().CheckOpenDialogsExists(), !kind.answer.empty());
        // For a kind without an answer this press meets no dialog and must change nothing.
        PressBack();
        Run(1);
        EXPECT_EQ(answers, "note " + std::string(kind.answer));
        EXPECT_FALSE(Dialogs().CheckOpenDialogsExists());
    }
}

TEST_F(QuestionsTest, are_answered_one_by_one_and_not_by_an_important_dialog_that_comes_between) {
    Situation::SetState(GameState::Game);
    // First to be asked and last to be answered, because the dialogs that follow push it back.
    Dialogs().ShowRematchDialog(Answer("yes"), "Ana", Answer("friend "));
    Run(1);
    Dialogs().ShowMissMoveDialog({});
    Dialogs().ShowMatchEndedDialog(Answer("yes"), Answer("match "));
    Dialogs().ShowNotificationMessageDialog("thanks_title", "thanks", "claim", Answer("gift "));
    Run(1);
    // With each of the four presses one more dialog is done: the missed move, which has no
    // callback and adds nothing, the end of the match, the gift, and at last the rematch that was
    // set aside.
    for (const char* answered : {"", "match ", "match gift ", "match gift friend "}) {
        EXPECT_TRUE(Dialogs().CheckOpenDialogsExists());
        PressBack();
        EXPECT_EQ(answers, answered);
        Run(0.2f);
    }
    EXPECT_FALSE(Dialogs().CheckOpenDialogsExists());
}

TEST_F(QuestionsTest, are_not_asked_again_once_nobody_wants_to_know) {
    Situation::SetState(GameState::Game);
    for (const bool wasSeen : {true, false}) {
        SCOPED_TRACE(wasSeen);
        // Both callbacks of the rematch hang on this host; once it is gone, nobody is left to hear
        // the answer.
        Own<Host> opponent = Make<Host>();
        const Callback<> answer(opponent.get(), [] {});
        // Asked before the missed move, the rematch has been on the screen and is set aside; asked
        // after it, it has only waited. In both cases it must not appear when the missed move
        // closes.
        if (wasSeen) Dialogs().ShowRematchDialog(answer, "Ana", answer);
        Dialogs().ShowMissMoveDialog({});
        if (!wasSeen) Dialogs().ShowRematchDialog(answer, "Ana", answer);
        Run(1);
        opponent = nullptr; // with the results of the match
        PressBack();
        Run(1);
        EXPECT_FALSE(Dialogs().CheckOpenDialogsExists());
    }
}

TEST_F(QuestionsTest, go_with_what_they_are_about_and_do_not_come_later) {
    struct Case {
        void (*open)(DialogManager& dialogs);
        GameState during, after;
    };
    for (const Case& at :
         {Case{[](auto& d) { d.ShowLogoutDialog({}, {}); }, GameState::MainMenu,
               GameState::LoadingFastGame}, // a match calls him back
          Case{[](auto& d) { d.ShowMissMoveDialog({}); }, GameState::Game, GameState::Victory},
          Case{[](auto& d) { d.ShowMatchLeaveDialog({}, {}, {}); }, GameState::WaitRound, GameState::Victory},
          Case{[](auto& d) { d.ShowTournamentLeaveAfterStartDialog({}, {}); }, GameState::TournamentsLobby,
               GameState::MatchMaking}}) {
        Situation::SetState(at.during);
        at.open(Dialogs());
        Run(1);
        EXPECT_TRUE(Dialogs().CheckOpenDialogsExists());
        Situation::SetState(at.after);
        Run(0.1f);
        EXPECT_FALSE(Dialogs().CheckOpenDialogsExists());
        at.open(Dialogs());
        // Asked for in the later state, it is turned away in the call itself: no frame runs before
        // the check.
        EXPECT_FALSE(Dialogs().CheckOpenDialogsExists());
    }
}

TEST_F(QuestionsTest, go_with_whoever_has_asked) {
    Own<Host> window = Make<Host>();
    // Just the first callback has a host, and that is enough to bind the dialog to it. Unlike the
    // rematch that waited its turn, this dialog is open when its host goes, and has to close by
    // itself.
    Dialogs().ShowBuyDominoSkinDialog({window.get(), [] {}}, {});
    Run(1);
    EXPECT_TRUE(Dialogs().CheckOpenDialogsExists());
    window = nullptr;
    Run(0.1f);
    EXPECT_FALSE(Dialogs().CheckOpenDialogsExists());
}

// Each press of the back key closes what lies on top.
TEST_F(QuestionsTest, lie_over_a_window_or_under_it_as_they_were_opened) {
    SceneObject& screen = SceneObject::New("screen");
    screen.Add<Button>();
    screen.Add<BackKey>();
    WindowService& windows = *Services::Get<WindowService>();
    const auto openWindow = [&] { windows.ShowTermsOfServices(); };
    const auto openOffer = [&] { windows.ShowVipStatusUpsell(); };
    const auto openDialog = [&] { Dialogs().ShowLogoutDialog({}, {}); };
    // Each of the three stands once at the bottom, once in the middle and once on top.
    const std::vector<std::vector<std::function<void()>>> orders = {{openWindow, openDialog, openOffer},
                                                                    {openOffer, openWindow, openDialog},
                                                                    {openDialog, openOffer, openWindow}};
    for (const auto& order : orders) {
        std::vector<Ref<Window>> opened;
        for (const auto& open : order) {
            open();
            Run(1);
            // The scene need not list windows in the order in which they were opened, so just
            // those not yet seen are added, which keeps the newest last. The dialog counts as a
            // Window too, which makes three.
            for (const Ref<Window>& window : Scenes::FindAll<Window>()) {
                if (std::ranges::find(opened, window) == opened.end()) opened.push_back(window);
            }
        }
        ASSERT_EQ(opened.size(), 3u);
        while (!opened.empty()) {
            // Whatever lies in front at the middle of the screen must belong to the window opened
            // last.
            const Ref<Graphic> front = CanvasPainter::At(glm::vec2(Screen::Size()) * 0.5f);
            ASSERT_TRUE(front);
            EXPECT_EQ(front->Object().GetUp<Window>(), opened.back());
            PressBack();
            // The reference may already be empty if the window was destroyed after the press; gone
            // and merely hidden both count as closed.
            EXPECT_FALSE(opened.back() && opened.back()->IsShown());
            opened.pop_back();
            // One press closes one window; those beneath must still be shown.
            for (const Ref<Window>& window : opened) EXPECT_TRUE(window->IsShown());
            // Lets the closed window leave the middle of the screen before the next look at it.
            Run(1);
        }
    }
}
