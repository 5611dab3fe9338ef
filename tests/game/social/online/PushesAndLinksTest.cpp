/*
 * Plays pushes and links into a running game through DesktopPost, lets time pass with Run, and
 * then compares the open dialogs and the requests at the server with what is expected. The table
 * of cases is delivered in the menu, at a table and before the start; the later tests follow
 * single messages through closed dialogs, lost answers, restarts and kills. Seen() reads the
 * screen, while Asked() and Claims() read the requests and empty the list, so each of them tells
 * only what came since the last reading. CloseAll() lies between the steps, because a dialog left
 * open would show up in the next comparison.
 */
#include "engine/input/Keys.h"
#include "engine/services/DesktopLinks.h"
#include "engine/services/DesktopPushMessages.h"
#include "engine/services/DesktopSignIn.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/SpecialDialogs.h"
#include "tests/LogLines.h"
#include "tests/game/core/RunningGame.h"

#include <algorithm>
#include <fmt/format.h>
#include <set>

namespace {

// The name of the dialog type as EnumNames spells it, so that it can be compared with Seen().
constexpr const char* gift = "DeepLinkBonusReward";

// The data goes in as it is and must be JSON itself. The doubled braces are those that fmt leaves
// as single ones: GiftPush("welcome") gives {"title":"Pipwright","data":{"bonus":"welcome"}}.
std::string Push(std::string_view data) {
    return fmt::format(R"({{"title":"Pipwright","data":{}}})", data);
}
std::string GiftPush(std::string_view id) {
    return Push(fmt::format(R"({{"bonus":"{}"}})", id));
}

// Ana's phone gets messages of the team, and links are opened on it.
struct PushesAndLinksTest : RunningGame {
    PushesAndLinksTest() {
        // By default the server grants each gift with code 0. A test that needs another answer
        // replaces this one.
        server.replies["bonus"] = Json::Parse(R"({"code":0,"bonus":{"dominoChips":250}})");
    }

    // Also those who live for the whole run.
    void KillGame() {
        RunningGame::KillGame();
        // This asset outlives what the base ends. Routines still running on it would carry on into
        // the next start, and the test would not show what is left after a real kill.
        LoadData<DataAsset>("processors/Notes")->StopAllRoutines();
    }

    static void Send(const std::string& push) { DesktopPost::Lay(DesktopPushMessages::kind, push); }
    static void Open(const std::string& link) { DesktopPost::Lay(DesktopLinks::kind, link); }

    // The kinds of dialogs that she has before her.
    static std::string Seen() {
        // The names are joined without anything between them, so a comparison with one name also
        // proves that no second dialog is open, and an empty text means that none is. Types
        // numbered 128 or higher would not be noticed.
        std::string seen;
        for (int i = 0; i < 128; ++i) {
            const auto type = static_cast<UniversalDialogType>(i);
            if (DialogManager::Instance->DialogOfTypeExist(type))
                seen += EnumNames<UniversalDialogType>::Of(type);
        }
        return seen;
    }
    // With their buttons.
    static void CloseAll() {
        // Closing one dialog can let a waiting one come up, hence several rounds with time between
        // them. Five is the limit, so that a dialog which keeps coming back can't hold up the test
        // forever.
        for (int i = 0; i < 5 && DialogManager::Instance->CheckOpenDialogsExists(); ++i) {
            // A gift has to be taken here. If it were merely closed, it would be offered again on
            // the next screen and disturb the following case.
            if (const Ref<RewardBonusDialog> dialog = Scenes::Find<RewardBonusDialog>()) dialog->Take();
            DialogManager::Instance->CloseAllOpenDialogs();
            Run(3);
        }
        MenuHistory::SwitchWindow(WindowType::MainMenuScroll);
    }
    // Needs an open gift dialog. The short wait is enough for the request to reach the server, but
    // tests that want the answer as well have to run on.
    static void PressButton() {
        Scenes::Find<RewardBonusDialog>()->Take();
        Run(0.2);
    }
    static void GoTo(WindowType window) {
        MainMenuManager::I->info->OpenWindow(window);
        Run(2);
    }
    // The ids of the gifts that the server was asked for, since the last time.
    std::string Asked() {
        std::string ids;
        // The exchange leaves an empty list behind, so a second call right after gives an empty
        // text. Requests of other kinds are dropped too, which matters if Claims() is to follow.
        // Each id ends with a space, as in "welcome comeback ".
        for (const Json& request : std::exchange(server.requests, {})) {
            if (request["msg"].Text() == "bonus") ids += request["bonus"].Text() + " ";
        }
        return ids;
    }
    // How many she has made, however often each was repeated.
    std::size_t Claims() {
        // A claim that is sent again keeps its id, so the set counts it once: three requests with
        // one id are one claim. Like Asked(), this empties the list of requests.
        std::set<std::string> ids;
        for (const Json& request : std::exchange(server.requests, {})) {
            if (request["msg"].Text() == "winThing") ids.insert(request["id"].Text());
        }
        return ids.size();
    }
};

struct Case {
    const char* what;
    // Decides whether the text is opened as a link or sent as a push.
    bool isLink;
    std::string text;
    std::string inMenu; // and after a start with it
    // What shows while the state is Game. Whatever isn't allowed there leaves this empty and may
    // appear in afterMatch instead.
    std::string atTable;
    // What shows right after the state has gone back to MainMenu. It is empty for gifts, because
    // CloseAll() has already taken them at the table.
    std::string afterMatch;
    const char* log = nullptr; // the one line that it costs
};

const std::string note = R"({"title":"thanks_title","body":"thanks","button":"button_bonus_ok"})";
// Unlike the note above, this one has an action, and closing it makes the game send a winThing
// request to the server. That is what Claims() counts.
const std::string paidNote =
    R"({"title":"thanks_title","body":"thanks","button":"claim","action":{"item":6,"amount":3}})";
// Ends with the question mark, so that a case only has to add its parameters and a test can append
// another one with "&".
const std::string site = "https://pipwright.example/?";

// Must stay below the texts it uses, since variables of a namespace are initialized in the order
// in which they stand in the file. Cases with an empty inMenu are those that the game has to
// ignore, some of them with a line in the log.
const std::vector<Case> cases = {
    {"a gift", false, GiftPush("welcome"), gift, gift, ""},
    {"a gift by link", true, site + "bonus=comeback", gift, gift, ""},
    {"a note", false, Push(note), "Notification", "", "Notification"},
    {"a note by link", true, site + "title=thanks_title&body=thanks&button=claim", "Notification", "",
     "Notification"},
    {"a note without a button", false, Push(R"({"title":"thanks_title","body":"thanks"})"), "", "", ""},
    {"a room", false, Push(R"({"roomName":"zezedarirav","playerCount":"2"})"), "ZezedaRiravPush", "",
     "ZezedaRiravPush"},
    {"a room by link", true, site + "roomName=ZezedaRirav&playerCount=4", "ZezedaRiravPush", "",
     "ZezedaRiravPush"},
    {"a room for nobody knows how many", true, site + "roomName=ZezedaRirav&playerCount=two", "", "", "",
     "is no number of players"},
    {"new rooms", false, Push(R"({"newRoomsOfferDescription":{"playerCount":2,"sceneType":"Hawaii"}})"),
     "NewRoomsOffer", "", ""},
    {"a challenge to a guest", false, Push(R"({"challengeDescription":{"name":"Hawaii"}})"), "", "", ""},
    {"a page", true, "https://pipwright.example/Invite", "", "", ""},
    {"a long push", false, GiftPush(std::string(4096, 'x')), "", "", "", "is too long"},
    {"a long link", true, site + "bonus=" + std::string(4096, 'x'), "", "", "", "is too long"},
    {"a damaged push", false, R"({"data":{"bonus":)", "", "", "", "Not JSON"},
    {"what is no link", true, "bonus=welcome", "", "", "", "is no link"},
};

void Deliver(const Case& each) {
    each.isLink ? PushesAndLinksTest::Open(each.text) : PushesAndLinksTest::Send(each.text);
}

}

TEST_F(PushesAndLinksTest, reach_a_player_in_the_menu_within_a_second_and_at_the_table_if_they_may) {
    OpenMenu();
    CloseAll();
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        // Begins anew for each case, so that the count below covers only the lines of this
        // delivery.
        const LogLines log;
        Deliver(each);
        Run(1);
        EXPECT_EQ(Seen(), each.inMenu);
        if (each.log) {
            EXPECT_EQ(
                std::ranges::count_if(
                    log.lines, [&](const std::string& line) { return line.find(each.log) != line.npos; }),
                1);
        }
        // Also takes the gift, if there was one, so that the next case starts with an empty
        // screen.
        CloseAll();
    }
    // A copy, because the text of a link is changed: "bonus=comeback" becomes
    // "bonus=comeback&again", which the first loop has not opened.
    for (Case each : cases) {
        SCOPED_TRACE(each.what);
        if (each.isLink) each.text += "&again"; // each link counts once
        // The state and the window alone stand for the table here; no other scene is loaded.
        Hub().SetState(GameState::Game);
        MenuHistory::SwitchWindow(WindowType::Match);
        Deliver(each);
        Run(1);
        EXPECT_EQ(Seen(), each.atTable);
        // What is closed here must not come back after the match. What was held back has not been
        // shown yet and is still waiting.
        CloseAll();
        Hub().SetState(GameState::MainMenu);
        // Hardly any time passes, so a message that was held back has to appear with the change of
        // state itself.
        Run(0.1);
        EXPECT_EQ(Seen(), each.afterMatch);
        CloseAll();
    }
}

TEST_F(PushesAndLinksTest, that_came_before_the_game_are_there_after_the_sign_in) {
    bool isFirst = true;
    for (Case each : cases) {
        SCOPED_TRACE(each.what);
        if (each.isLink) each.text += "&early"; // no other test of this run has opened it
        // The first case meets a game that has not been started yet. From the second on, the game
        // of the case before has to be killed first, so that the message again arrives before the
        // start.
        if (!std::exchange(isFirst, false)) KillGame();
        Deliver(each);
        OpenMenu();
        Run(2);
        EXPECT_EQ(Seen(), each.inMenu);
        CloseAll();
    }
}

TEST_F(PushesAndLinksTest, tell_of_a_room_once_she_is_back_at_the_games) {
    OpenMenu();
    CloseAll();
    for (const WindowType elsewhere : {WindowType::Setting, WindowType::Store}) {
        // Away from the list of games the push must wait without a dialog, and going back has to
        // bring it up.
        GoTo(elsewhere);
        Send(Push(R"({"roomName":"zezedarirav","playerCount":"2"})"));
        Run(1);
        EXPECT_EQ(Seen(), "");
        MainMenuManager::I->menuHistory->Back();
        Run(2);
        EXPECT_EQ(Seen(), "ZezedaRiravPush");
        CloseAll();
        // The same way once more, but without a new push: a room that was shown is not shown
        // again.
        GoTo(elsewhere);
        MainMenuManager::I->menuHistory->Back();
        Run(2);
        EXPECT_EQ(Seen(), "") << "once";
    }
}

TEST_F(PushesAndLinksTest, tell_of_rooms_that_came_at_a_table_once_she_is_back_in_the_menu) {
    OpenMenu();
    for (const Case& each : cases) {
        // The names are compared as strings, since two plain char pointers would be compared by
        // address.
        if (each.what != std::string("a room") && each.what != std::string("new rooms")) continue;
        SCOPED_TRACE(each.what);
        CloseAll();
        // Here the scene really changes. In the test above the new rooms stayed away after a mere
        // change of state; after the menu has been loaded they have to appear.
        Scenes::Load("BoneGeneration");
        Run(0.1);
        Hub().SetState(GameState::Game);
        MenuHistory::SwitchWindow(WindowType::Match);
        Deliver(each);
        Run(1);
        EXPECT_EQ(Seen(), "");
        Hub().LoadMainMenu(WindowType::MainMenuScroll);
        // Longer than elsewhere, because the menu is loaded first and the dialog comes only after
        // that.
        Run(8);
        EXPECT_EQ(Seen(), each.inMenu);
    }
}

TEST_F(PushesAndLinksTest, bring_one_gift_after_the_other_and_a_link_only_one) {
    OpenMenu();
    Send(GiftPush("welcome"));
    Open(site + "bonus=comeback&twice"); // no other test of this run has opened it
    Open(site + "bonus=comeback&twice");
    Run(1);
    // This gift arrives while the others are still being offered. It has to queue up behind them
    // and must neither replace one nor get lost.
    Send(GiftPush("thanks"));
    Run(1);
    // Each press takes one gift, and the four seconds leave time for the answer and for the next
    // dialog. The limit ends the loop if gifts keep coming.
    for (int i = 0; i < 5 && Seen() == gift; ++i) {
        PressButton();
        Run(4);
    }
    std::string asked = Asked();
    // The order is left open. Only the length of 8 + 9 + 7 = 24 characters is compared, and then
    // each id is looked for, so a link that counted twice would make the text too long.
    EXPECT_EQ(asked.size(), std::string("welcome comeback thanks ").size()) << asked;
    for (const char* id : {"welcome ", "comeback ", "thanks "})
        EXPECT_NE(asked.find(id), asked.npos) << asked;
    EXPECT_EQ(Seen(), "");
}

TEST_F(PushesAndLinksTest, keep_a_gift_for_the_next_screen_until_the_server_has_given_it) {
    OpenMenu();
    struct Obstacle {
        const char* what;
        std::function<void()> act;
    };
    // Each obstacle takes the dialog away without the server's answer having arrived. Afterwards
    // the gift must still be there for the next screen.
    for (const Obstacle& each : {
             Obstacle{"all dialogs are closed", [] { DialogManager::Instance->CloseAllOpenDialogs(); }},
             Obstacle{"its dialog ends with the scene",
                      [] { Scenes::Find<RewardBonusDialog>()->Object().DestroyNow(); }},
             Obstacle{"no line",
                      [] {
                          // The line has to be down at the moment of the press, so that no request
                          // goes out. It is up again at once, since the gift is to be offered
                          // anew.
                          Hub().SetLostConnectionMain(true);
                          PressButton();
                          Hub().SetLostConnectionMain(false);
                      }},
             Obstacle{"no answer",
                      [this] {
                          server.isSilent = true;
                          PressButton();
                          // The request did go out, but no answer came for 11 seconds, after which
                          // the dialog has to be gone. Asked() takes this request off the list, so
                          // that the check after the obstacle finds none.
                          Run(11);
                          server.isSilent = false;
                          EXPECT_EQ(Asked(), "welcome ");
                      }},
         }) {
        SCOPED_TRACE(each.what);
        // The round before ended in the settings. Without going back, the later change to the
        // settings would be no new screen.
        GoTo(WindowType::MainMenuScroll);
        Send(GiftPush("welcome"));
        Run(1);
        // Stops the test here, because the obstacles use the dialog without looking whether it
        // exists.
        ASSERT_EQ(Seen(), gift);
        each.act();
        Run(1);
        EXPECT_NE(Seen(), gift);
        CloseAll();
        EXPECT_EQ(Asked(), "");
        GoTo(WindowType::Setting);
        ASSERT_EQ(Seen(), gift);
        PressButton();
        Run(4);
        EXPECT_EQ(Asked(), "welcome ");
        EXPECT_EQ(Seen(), "");
    }

    DialogManager::Instance->ShowNotificationMessageDialog("thanks_title", "thanks", "claim", Callback<>());
    Send(GiftPush("welcome"));
    Run(1);
    EXPECT_FALSE(Scenes::Find<RewardBonusDialog>()) << "the note is more important";
    // The first Back closes the note and asks for nothing. The gift comes up after it, and the
    // second Back takes it just as its button would.
    for (const char* asked : {"", "welcome "}) {
        Keys::Press(Keys::Key::Back);
        Run(2);
        EXPECT_EQ(Asked(), asked);
    }
    EXPECT_EQ(Seen(), "");
}

TEST_F(PushesAndLinksTest, leave_a_gift_to_the_player_who_was_offered_it) {
    OpenMenu();
    Send(GiftPush("welcome"));
    Run(1);
    ASSERT_EQ(Seen(), gift);
    // Ana comes first, which shows that the gift survives a restart. So when Bea sees nothing, the
    // restart can't be the reason. Nobody takes the gift in between.
    for (const std::string player : {"ana", "bea"}) {
        SocialWrapperBase::SaveInternal("key-of-" + player, player, "token-of-" + player);
        Hub().Restart();
        Run(10);
        GoTo(WindowType::Setting);
        EXPECT_EQ(Seen(), player == "ana" ? gift : "") << player;
    }
}

TEST_F(PushesAndLinksTest, bring_a_note_that_pays_once_and_only_what_makes_sense) {
    OpenMenu();
    CloseAll();
    const auto send = [](const char* action) {
        Send(Push(fmt::format(R"({{"title":"thanks_title","body":"thanks","button":"claim","action":{}}})",
                              action)));
        Run(1);
    };
    // The first four actions are a text, one without an amount, one whose amount is a text and one
    // with a negative amount. Their notes are shown all the same, but only the last action may
    // pay.
    for (const char* action : {R"("hiLo")", R"({"item":6})", R"({"item":6,"amount":"3"})",
                               R"({"item":6,"amount":-3})", R"({"item":6,"amount":3})"}) {
        send(action);
        ASSERT_EQ(Seen(), "Notification") << action;
        // Hiding the note is what claims the payment, if it has one.
        Scenes::Find<UniversalDialog>()->HideDialog();
        Run(1);
    }
    std::string paid;
    // Reads the list without emptying it, so this covers all five notes. One payment of type
    // "token" and amount 3 gives "token3"; any further one would make the text longer.
    for (const Json& request : server.requests) {
        if (request["msg"].Text() == "winThing") paid += request["type"].Text() + request["amount"].Print();
    }
    EXPECT_EQ(paid, "token3");
    // With this flag set, a note that pays isn't even shown, although its action is valid.
    Data().User().isGotApologizesTokens2022 = true;
    send(R"({"item":6,"amount":3})");
    EXPECT_EQ(Seen(), "");
}

TEST_F(PushesAndLinksTest, leave_what_they_bring_on_the_phone_until_she_takes_it) {
    OpenMenu();
    CloseAll();
    const struct {
        const char* what;
        std::function<void()> act;
    } ends[] = {
        {"a broken line",
         [this] {
             server.guest->Drop();
             DialogManager::Instance->CloseAllOpenDialogs();
             Run(10);
         }},
        {"a restart",
         [] {
             Hub().Restart();
             Run(10);
         }},
        {"a kill",
         [this] {
             KillGame();
             OpenMenu();
         }},
    };
    // Each end is tried twice, first with a note that pays and then with a gift, because they are
    // claimed in different ways.
    for (const auto& end : ends) {
        SCOPED_TRACE(end.what);
        Send(Push(paidNote));
        Run(1);
        ASSERT_EQ(Seen(), "Notification");
        end.act();
        Run(2);
        // The end may have closed the note or brought it back, and both are fine. It is hidden
        // only if it is there, and either way there must be exactly one claim.
        if (Seen() == "Notification") Scenes::Find<UniversalDialog>()->HideDialog();
        Run(2);
        EXPECT_EQ(Claims(), 1u);
        EXPECT_EQ(Seen(), "");

        Send(GiftPush("welcome"));
        Run(1);
        ASSERT_EQ(Seen(), gift);
        end.act();
        // A gift comes back with a new screen, so after the end she has to go to one.
        GoTo(WindowType::Setting);
        ASSERT_EQ(Seen(), gift);
        PressButton();
        Run(4);
        EXPECT_EQ(Asked(), "welcome ");
        // The next round sends a note, and that one is expected in the menu.
        GoTo(WindowType::MainMenuScroll);
    }
}

// Another note waits as well, and a third one comes.
TEST_F(PushesAndLinksTest, offer_no_second_gift_once_she_has_taken_one_that_is_still_to_be_paid) {
    for (const bool isKilled : {false, true}) {
        SCOPED_TRACE(isKilled);
        if (isKilled) KillGame();
        OpenMenu();
        CloseAll();
        // Starting the game and closing the dialogs may have sent requests as well. Claims() is to
        // count only those of this round.
        server.requests.clear();
        Send(Push(paidNote));
        Send(Push(paidNote));
        Run(1);
        ASSERT_EQ(Seen(), "Notification");
        // Silent before the note is hidden, so that the claim goes out and stays unanswered. This
        // is the state between taken and paid that the test is about.
        server.isSilent = true;
        Scenes::Find<UniversalDialog>()->HideDialog();
        Run(0.1);
        if (isKilled) {
            // The kill comes while the claim is open. The server answers again before the next
            // start, and the game has to remember by itself that something was taken.
            KillGame();
            server.isSilent = false;
            OpenMenu();
        } else {
            Send(Push(paidNote));
        }
        Run(2);
        EXPECT_EQ(Seen(), "");
        server.isSilent = false;
        // Time to send the claim again and hear the answer. Neither the waiting note nor the new
        // one may appear afterwards, and repeated requests still count as one claim.
        Run(10);
        EXPECT_EQ(Seen(), "");
        EXPECT_EQ(Claims(), 1u);
    }
}

TEST_F(PushesAndLinksTest, bring_a_friends_challenge_and_take_it_back) {
    OpenMenu();
    // The cast to a reference throws if another kind of sign-in is registered, so the test can't
    // go on with the wrong one.
    auto& signIn = dynamic_cast<DesktopSignIn&>(*Services::Get<ISignIn>());
    signIn.ask = {}; // at once
    // A guest is not told of challenges, as the table of cases shows, so she has to sign in first.
    signIn.SignIn("fb", {});
    Run(0.1);
    Send(Push(R"({"challengeDescription":{"templateId":"t","name":"Hawaii","challengerName":"Bia"}})"));
    Run(1);
    EXPECT_EQ(Data().Challenge().challengerName, "Bia");
    // Names the same challenger as the push before. The stored challenge has to be emptied, and a
    // dialog tells her that it was taken back.
    Send(Push(R"({"event":"challengeLeft","name":"Bia"})"));
    Run(1);
    EXPECT_EQ(Data().Challenge().challengerName, "");
    EXPECT_EQ(Seen(), "RecalledChallenge");
}

TEST_F(PushesAndLinksTest, pay_a_gift_once_also_if_the_game_was_killed_before_it_heard_of_it) {
    OpenMenu();
    Send(GiftPush("welcome"));
    Run(1);
    server.isSilent = true;
    PressButton();
    // The server has got the request, but the game is killed before any answer. The two now know
    // different things about the gift.
    EXPECT_EQ(Asked(), "welcome ");
    KillGame();

    server.isSilent = false;
    // The answer for a gift that was given before. It leads to a dialog of its own instead of a
    // second reward.
    server.replies["bonus"] = Json::Parse(R"({"code":1})");
    OpenMenu();
    Run(2);
    EXPECT_EQ(Seen(), gift) << "nobody has told her that it was given";
    PressButton();
    Run(1);
    EXPECT_EQ(Seen(), "DeepLinkBonusAlreadyUsed");
}
