/*
 * Works the settings as a player does, by clicking buttons found by their paths, and then checks
 * what was stored, logged, sent or signed out. The fixture opens the menu and then the settings,
 * and keeps the window's object for the paths. Questions that follow a click are answered through
 * a helper that waits for the dialog first. Windows and dialogs need time to come and go, so game
 * time has to run between a click and a check.
 */
#include "game/menu/settings/SettingsWindow.h"

#include "engine/input/Keys.h"
#include "engine/services/DesktopPhone.h"
#include "engine/ui/Button.h"
#include "game/data/SettingsData.h"
#include "game/data/player/TutorialData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/net/NetworkService.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/UniversalDialog.h"
#include "game/ui/theme/ToggleSlider.h"
#include "tests/LogLines.h"
#include "tests/game/core/RunningGame.h"

#include <gmock/gmock.h>

namespace {

// Every test starts with the settings open; a path that isn't found isn't caught by the helpers,
// so renaming an object in the window means changing it here too.
struct SettingsWindowTest : RunningGame {
    // Looked up anew by each Open, because the window may be another object after it was closed.
    Ref<SceneObject> window;

    SettingsWindowTest() {
        OpenMenu();
        Run(5);
        Open();
    }
    void Open() {
        MainMenuManager::I->info->OpenWindow(WindowType::Setting);
        Run(2);
        window = &Scenes::Find<SettingsWindow>()->Object();
    }
    // The name is used twice: "sound" leads to window/pages/options/switches/sound/soundSwitch.
    ToggleSlider& Switch(const std::string& name) const {
        return *window->Find("window/pages/options/switches/" + name + "/" + name + "Switch")
                    ->Get<ToggleSlider>();
    }
    // One call doesn't always leave the settings: from another page it only leads back to the
    // switches.
    void Close() const {
        window->Find("window/close")->Get<Button>()->Click();
        Run(2);
    }
    // Waits before the click but not after it, so two calls in a row answer two questions that
    // follow each other, and the caller decides when the last answer takes effect. There must be
    // exactly one dialog, or it would be unclear which is meant.
    static void Answer(const char* button) {
        Run(1);
        const auto dialogs = DialogManager::Instance->Object().GetAllDown<UniversalDialog>();
        ASSERT_EQ(dialogs.size(), 1u) << button;
        dialogs[0]->Object().Find("card/buttons")->Find(button)->Get<Button>()->Click();
    }
    bool IsPageSeen(const std::string& name) const {
        return window->Find("window/pages/" + name)->IsActive();
    }
};

}

TEST_F(SettingsWindowTest, keep_each_switch_at_once) {
    const GeneralData& settings = Data().Settings().General;
    struct Case {
        const char* name;
        bool (GeneralData::*is)() const;
        bool isOnAtFirst;
        // For a switch that shows the opposite of what is stored. "loose" is off at first; a click
        // turns it on, IsTightLine is then false, and false != true gives the true that is
        // expected.
        bool isOpposite = false;
    };
    for (const Case& at :
         {Case{"sound", &GeneralData::IsSoundOn, true}, Case{"music", &GeneralData::IsMusicOn, true},
          Case{"sort", &GeneralData::IsAutoSort, true}, Case{"draw", &GeneralData::IsAutomaticDraw, false},
          Case{"count", &GeneralData::IsBoardCount, true},
          Case{"loose", &GeneralData::IsTightLine, false, true},
          Case{"hints", &GeneralData::IsHints, true}}) {
        EXPECT_EQ(Switch(at.name).IsOn(), at.isOnAtFirst) << at.name;
        // The stored value is read straight after the click, without a frame between, which is
        // what "at once" in the test's name asks for.
        Switch(at.name).PointerClick({});
        EXPECT_EQ((settings.*at.is)() != at.isOpposite, !at.isOnAtFirst) << at.name;
    }
    Close();
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
    // The window is opened again to show that the switches take their places from what was stored:
    // sound was turned off above, loose on.
    Open();
    EXPECT_FALSE(Switch("sound").IsOn());
    EXPECT_TRUE(Switch("loose").IsOn());
}

TEST_F(SettingsWindowTest, lead_back_to_the_switches_before_they_close) {
    window->Find("window/column/questions")->Get<Button>()->Click();
    Run(0.1);
    EXPECT_TRUE(IsPageSeen("faq"));
    // After a tenth of a second the new page is there already, but the old one may still be on its
    // way out, so its absence is checked only later.
    Run(1);
    EXPECT_FALSE(IsPageSeen("options"));
    Close();
    EXPECT_TRUE(IsPageSeen("options"));
    EXPECT_FALSE(IsPageSeen("faq"));
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::Setting);
    Close();
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
}

TEST_F(SettingsWindowTest, write_to_support_without_telling_the_log_where_messages_go) {
    // Has to exist before the click, so that the lines written by it are caught.
    const LogLines log;
    window->Find("window/column/support")->Get<Button>()->Click();
    Run(0.2);
    const auto& links = dynamic_cast<DesktopPhone&>(*Services::Get<IPhone>()).openedLinks;
    ASSERT_EQ(links.size(), 1u);
    EXPECT_THAT(links[0], testing::StartsWith("mailto:help@pipwright.example?subject=Pipwright"));
    // In the link the text is percent-encoded: %20 is a space, %3A a colon and %0A a line break,
    // so this reads "Message ID: desktop" and ends the line.
    EXPECT_THAT(links[0], testing::HasSubstr("Message%20ID%3A%20desktop%0A"));
    // The message itself must be in the log with its ID masked. Without this check, a log with no
    // such line at all would pass the next one.
    EXPECT_THAT(log.lines, testing::Contains(testing::HasSubstr("Message ID: ***")));
    EXPECT_THAT(log.lines, testing::Not(testing::Contains(testing::HasSubstr("ID: desktop"))));
}

TEST_F(SettingsWindowTest, delete_the_account_once_the_player_has_agreed_twice_and_the_server_once) {
    const auto isSignedIn = [] { return !SocialWrapperBase::GetToken().empty(); };
    const Ref<Button> deletion = window->Find("window/column/delete")->Get<Button>();
    // First round: he agrees once and then declines, and nothing may happen to the account.
    deletion->Click();
    Answer("yes");
    Answer("no");
    Run(2);
    EXPECT_TRUE(isSignedIn());

    // Second round: he agrees twice but the server answers with code 1. The account stays, and a
    // refusal must not be taken for a lost connection.
    server.replies["deleteAccount"] = Json().Add("code", 1);
    deletion->Click();
    Answer("yes");
    Answer("yes");
    Run(3);
    EXPECT_TRUE(isSignedIn()) << "the server has refused it";
    EXPECT_FALSE(MainManager::LostConnectionMain());

    server.replies["deleteAccount"] = Json().Add("code", 0);
    // Set so that there is something to forget: the check at the end would mean little if this had
    // been false all along.
    Data().Tutorial().Tutorial.Set(TutorialType::FirstEnterGameWithBot, true);
    deletion->Click();
    Answer("yes");
    Answer("yes");
    // Third round: the token is gone as soon as the server has agreed, but the login screen waits
    // until he has closed the dialog that tells him.
    Run(1);
    EXPECT_FALSE(isSignedIn()) << "he may end the game while he reads of it";
    EXPECT_NE(MenuHistory::CurrentWindow(), WindowType::LoginScreen);
    Answer("close");
    Run(10);
    EXPECT_FALSE(isSignedIn());
    EXPECT_FALSE(Data().Tutorial().Tutorial[TutorialType::FirstEnterGameWithBot]);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::LoginScreen);
}

TEST_F(SettingsWindowTest, forget_a_deleted_account_also_if_a_note_of_the_team_came_meanwhile) {
    server.replies["deleteAccount"] = Json().Add("code", 0);
    window->Find("window/column/delete")->Get<Button>()->Click();
    Answer("yes");
    Answer("yes");
    DialogManager::Instance->ShowNotificationMessageDialog("thanks_title", "thanks", "claim", Callback<>());
    // Two dialogs are open now, the note and the news of the deletion. Each Back takes one away,
    // and the login screen may come only after the second.
    for (int note = 0; note < 2; ++note) {
        Run(2);
        EXPECT_NE(MenuHistory::CurrentWindow(), WindowType::LoginScreen) << "he is still to read of it";
        Keys::Press(Keys::Key::Back);
    }
    Run(10);
    EXPECT_TRUE(SocialWrapperBase::GetToken().empty());
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::LoginScreen);
}

TEST_F(SettingsWindowTest, sign_nobody_out_who_says_no) {
    Data().User().SetFacebookSignIn(true);
    Services::Get<NetworkService>()->IsGuestLoginNow = true;
    // "No" comes first, because "yes" ends what the test needs: after "no" both flags are still
    // true, after "yes" both are false.
    for (const bool isSignedIn : {true, false}) {
        window->Find("window/column/signOut")->Get<Button>()->Click();
        Answer(isSignedIn ? "no" : "yes");
        Run(0.5);
        EXPECT_EQ(Data().User().IsFacebookSignIn(), isSignedIn);
        EXPECT_EQ(Services::Get<NetworkService>()->IsGuestLoginNow, isSignedIn);
    }
}

TEST_F(SettingsWindowTest, tell_who_wants_to_delete_his_account_without_a_server_why_it_stays) {
    Open();
    window->Find("window/column/delete")->Get<Button>()->Click();
    Answer("yes");
    Answer("yes");
    // The last answer returns right after its click, so the connection goes before a frame has run
    // in which the server's reply could arrive.
    LoseConnection();
    server.guest->Drop();
    Run(1);
    EXPECT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::WarningNoInternet));
}
