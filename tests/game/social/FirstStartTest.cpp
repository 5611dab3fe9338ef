/*
 * Takes a newcomer from the registration through the first match into the menu, and later back to
 * his account as a guest or by a sign-in. A real GameServer runs inside the test and keeps its
 * accounts below the test's folder, so they outlast a restart until that folder is removed. Tests
 * switch this server off and on, or kill the game and begin it again, at chosen moments. They
 * click buttons found in the scene, let time run, and then compare the game's data, the present
 * window and the open dialogs with what the player should have.
 */
#include "engine/draw/Screen.h"
#include "engine/input/Keys.h"
#include "engine/net/Http.h"
#include "engine/net/WebSocket.h"
#include "engine/services/DesktopNotifications.h"
#include "engine/services/DesktopPhone.h"
#include "engine/services/DesktopSignIn.h"
#include "engine/ui/Button.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "game/core/LoadingCoverService.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/player/AuthData.h"
#include "game/data/player/MissionsData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/RoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/match/level/Level.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/settings/SettingsWindow.h"
#include "game/results/VictoryButton.h"
#include "game/social/registration/RegistrationScreenContainer.h"
#include "game/social/signin/GuestWrapper.h"
#include "game/social/signin/SignInCard.h"
#include "game/social/signin/SignInPerson.h"
#include "game/table/MatchData.h"
#include "game/table/MatchStartConfig.h"
#include "game/tutorial/TutorialDialogs.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/UniversalYesNoDialog.h"
#include "server/GameServer.h"
#include "tests/LogLines.h"
#include "tests/game/core/StartingGame.h"

namespace {

// A newcomer's phone. The game's own server is there, or not yet.
struct FirstStartTest : StartingGame {
    // Null while the server is off, which one of the tests asks for before it switches it on
    // again.
    Own<GameServer> gameServer;
    // With 0 the system picks a free port at the first start. The constructor keeps that one, so a
    // server switched on later is found at the address the game already has.
    int port = 0;

    // The address is known only once the server is running, and the game needs it before Begin.
    FirstStartTest() {
        Screen::SetSize({1920, 1080});
        SwitchServerOn();
        InitServer::Setting().address = gameServer->Address();
        port = gameServer->Port();
    }

    void SwitchServerOn() {
        gameServer = Make<GameServer>(
            GameServerSettings{.data = folder.path / "server", .port = port, .isForDevelopers = true});
    }
    void SwitchServerOff() {
        gameServer = nullptr;
        FreeReleased(); // nor does anybody hear its callers until the frame is over
    }

    static bool IsRegistering() { return MenuHistory::CurrentWindow() == WindowType::LoginScreen; }
    // Paths count from the registration container. The result is dereferenced unchecked, so this
    // is for when the container and the part exist.
    static SceneObject& Part(std::string_view path) {
        return *Scenes::Find<RegistrationScreenContainer>()->Object().Find(path);
    }
    static Button& PlayButton() { return *Part("page/signUp/play").Get<Button>(); }
    // Goes through the keyboard, as a player would, so the field checks the name as it does for
    // him.
    static void TypeName(const std::string& name) {
        TextField& field = *Part("page/signUp/name").Get<TextField>();
        field.BeginTyping();
        // Erase takes the letter before the cursor, so the cursor has to be at the end first.
        Keys::Press(Keys::Key::End);
        // One press for each byte is enough for any name, as a letter has at least one. Presses
        // left over find an empty field.
        for (std::size_t i = field.Value().size(); i > 0; --i) Keys::Press(Keys::Key::Erase);
        Keys::Type(name);
        Run(0.1);
    }
    // He has the first portrait to the right, and this name.
    static void Choose(const std::string& name) {
        // This portrait has the id "headphones", which tests look for in the match and in the
        // profile.
        Part("page/signUp/band/right").Get<Button>()->Click();
        Run(1);
        TypeName(name);
    }
    // In the menu he is received with his first chips.
    static void LeaveFirstMatch() {
        // Each wait brings up what the next line looks for: the tutorial's dialog goes, quitting
        // raises a question, and a yes to it leads out of the match. The last wait is long because
        // the menu has to load.
        Scenes::Find<TutorialDialog_Start>()->HideDialog();
        Run(1);
        Scenes::Find<VictoryButton>()->Quit(false);
        Run(1);
        Scenes::Find<UniversalYesNoDialog>()->YesPressed();
        Run(9);
    }
    static void TakeFirstChips() {
        const auto dialog = Scenes::Find<TutorialDialogSkippedAfterFirstEnter>();
        // A failed ASSERT leaves only this helper. The test is marked as failed but goes on.
        ASSERT_TRUE(dialog);
        dialog->HideDialog();
        Run(3);
    }

    // Ends with the dialog for the first chips still open. A test that needs the chips or a free
    // menu calls TakeFirstChips next.
    void PlayFirstMatch() {
        Begin();
        Run(6);
        Choose("Bo");
        PlayButton().Click();
        Run(5);
        LeaveFirstMatch();
    }

    // On the card that asks him who he is.
    static void SignInAs(std::string_view name) {
        // The card needs a moment to appear after the click that asks for it.
        Run(1);
        for (const Ref<SignInPerson>& person :
             Scenes::Find<SignInCard>()->Object().GetAllDown<SignInPerson>()) {
            // Takes the first person with this label. If there is none, the failure below names
            // whom it looked for, and the test goes on.
            if (person->Object().Find("face/label")->Get<Text>()->text == name) return person->Choose();
        }
        ADD_FAILURE() << name;
    }

    // Opens the settings on every call, even if the caller only wants to look at the button.
    static Button& SettingsButton(const std::string& name) {
        MainMenuManager::I->info->OpenWindow(WindowType::Setting);
        Run(2);
        return *Scenes::Find<SettingsWindow>()->Object().Find("window/column/" + name)->Get<Button>();
    }
    // The game is killed before its folder changes, so the next start knows only what the other
    // phone has stored.
    void GoOnWith(const DataFolder& phone) {
        KillGame();
        Files::SetDataFolder(phone.path);
        Begin();
        Run(6);
    }

    // A cover that is still fading counts as well, since any opacity above 0 is enough.
    static bool IsCovered() {
        const SceneObject& cover = Scenes::Find<LoadingCoverService>(true)->Object();
        return DialogManager::Instance->IsLoading() || cover.Get<GroupOpacity>()->opacity > 0;
    }

    static IDataService& Data() { return *Services::Get<IDataService>(); }
    static std::string Portrait() { return Data().Player().avatars.at(0)._id; }
};

}

TEST_F(FirstStartTest, leads_from_a_portrait_and_a_name_to_the_first_match_and_then_to_the_menu) {
    Begin();
    Run(6);
    ASSERT_TRUE(IsRegistering());
    Choose("Bo");
    PlayButton().Click();
    // An impatient second click must not register him twice or open a second line. The server is
    // asked for his lines below and has to name just one.
    PlayButton().Click();
    Run(5);
    EXPECT_EQ(MainManager::PresentState(), GameState::Game);
    ASSERT_EQ(Data().Match().players.size(), 2u);
    EXPECT_EQ(Data().Match().MyPlayerInfo().FirstName(), "Bo");
    EXPECT_EQ(Data().Match().MyPlayerInfo().avatarId, "headphones");
    EXPECT_EQ(gameServer->LinesOf(Data().User().userId).size(), 1u);

    LeaveFirstMatch();
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::RoomScrollTwo);
    TakeFirstChips();
    EXPECT_EQ(Data().User().dominoChipsAmount, 2000u);
    EXPECT_EQ(Data().Player().firstName, "Bo");

    // With the tutorial behind him, the next start has to lead to the menu and not into a match.
    MainManager::I->Restart();
    Run(10);
    EXPECT_EQ(MainManager::PresentState(), GameState::MainMenu);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::SpinwheelMiniGame) << "where a free token waits";
}

// The first match needs no server: the name and portrait are kept on the phone and used at the
// table. The account is made up for when he registers after it, and the tutorial does not come a
// second time.
TEST_F(FirstStartTest, without_a_server_comes_to_the_same_a_match_later) {
    SwitchServerOff();
    Begin();
    Run(6);
    ASSERT_TRUE(IsRegistering());
    Choose("Bo");
    PlayButton().Click();
    Run(5);
    EXPECT_EQ(MainManager::PresentState(), GameState::Game);
    EXPECT_EQ(Data().Match().MyPlayerInfo().FirstName(), "Bo");
    EXPECT_EQ(Data().Match().MyPlayerInfo().avatarId, "headphones");

    LeaveFirstMatch();
    ASSERT_TRUE(IsRegistering()) << "he has no account yet";
    // What he chose before the match is still filled in, so the button can be clicked without
    // typing again.
    EXPECT_EQ(Part("page/signUp/name").Get<TextField>()->Value(), "Bo");
    PlayButton().Click();
    Run(2);
    EXPECT_TRUE(IsRegistering()) << "and is told that there is no server";

    // The server comes back at the same address, so the game needs no new setting to reach it.
    SwitchServerOn();
    Run(5);
    PlayButton().Click();
    Run(8);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
    EXPECT_EQ(Data().Player().firstName, "Bo");
    EXPECT_EQ(Portrait(), "headphones");
    TakeFirstChips();
    EXPECT_EQ(Data().User().dominoChipsAmount, 2000u);
    EXPECT_TRUE(Data().Tutorial().IsTutorialPassed());
}

TEST_F(FirstStartTest, has_no_way_past_the_registration) {
    Begin();
    Run(6);
    Keys::Press(Keys::Key::Back);
    Run(2);
    EXPECT_TRUE(IsRegistering());
}

TEST_F(FirstStartTest, takes_names_of_one_to_sixty_letters) {
    Begin();
    Run(6);
    struct Case {
        std::string name;
        bool isValid;
    };
    // Both edges are tried: 60 letters pass and 61 do not. The longer name has to stay in the
    // field and be marked as wrong, since cutting it to 60 would make it valid.
    for (const Case& at : {Case{"B", true}, Case{"", false}, Case{std::string(60, 'x'), true},
                           Case{std::string(61, 'x'), false}, Case{"Zoë", true}}) {
        TypeName(at.name);
        EXPECT_EQ(PlayButton().isInteractable, at.isValid) << at.name;
        EXPECT_EQ(Part("page/signUp/name/correct").IsActive(), at.isValid) << at.name;
        EXPECT_EQ(Part("page/signUp/name/wrong").IsActive(), !at.isValid) << at.name;
    }
    // Holds the name typed last, so this case has to stay at the end of the list.
    EXPECT_EQ(AuthData::I.userName, "Zoë");
}

TEST_F(FirstStartTest, knows_a_guest_who_comes_back_and_lets_him_in_without_the_server) {
    Begin();
    Run(6);
    Choose("Maximiliano");
    PlayButton().Click();
    Run(5);
    LeaveFirstMatch();
    const std::string account = Data().User().userId;
    // The phone still remembers the guest after this, which is why his button greets him by name.
    MainManager::I->DeleteProgress(); // as signing out does
    Run(12);
    ASSERT_TRUE(IsRegistering());
    const SceneObject& guest = Part("page/signIn/guest");
    EXPECT_EQ(guest.Find("face/greeting")->Get<Text>()->text, "Play as Maximiliano");

    // Without a server he waits between 9 and 16 seconds at the registration and is then let in
    // with what the phone has.
    SwitchServerOff();
    guest.Get<Button>()->Click();
    Run(9);
    EXPECT_TRUE(IsRegistering());
    Run(7);
    EXPECT_FALSE(IsRegistering());

    // Once the line is back he must have his old account, not a new one made in the meantime.
    SwitchServerOn();
    Run(15);
    EXPECT_EQ(Data().User().userId, account);
    EXPECT_EQ(MainManager::PresentState(), GameState::MainMenu);
}

TEST_F(FirstStartTest, is_offered_again_to_a_guest_whom_the_server_has_forgotten) {
    PlayFirstMatch();
    SwitchServerOff();
    // Removed while the server is off, so it starts again without any account. The phone still has
    // its guest, and the two no longer agree.
    std::filesystem::remove_all(folder.path / "server");
    MainManager::I->DeleteProgress();
    Run(12);
    SwitchServerOn();
    Run(5);
    // "no" comes first because it keeps the guest, so the same click has to raise the question
    // again. "yes" gives him up, and the page for new players takes the place of his.
    for (const char* answer : {"no", "yes"}) {
        Part("page/signIn/guest").Get<Button>()->Click();
        Run(3);
        ASSERT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::DeleteGuest)) << answer;
        EXPECT_FALSE(IsCovered());
        Scenes::Find<UniversalYesNoDialog>()
            ->Object()
            .Find("card/buttons")
            ->Find(answer)
            ->Get<Button>()
            ->Click();
        Run(13);
        EXPECT_FALSE(DialogManager::Instance->CheckOpenDialogsExists());
    }
    EXPECT_TRUE(Part("page/signUp").IsActive());
}

TEST_F(FirstStartTest, tells_a_forgotten_guest_who_does_not_begin_anew_why_no_match_comes_about) {
    PlayFirstMatch();
    TakeFirstChips();
    SwitchServerOff();
    std::filesystem::remove_all(folder.path / "server");
    SwitchServerOn();
    // Nobody clicks here: the game reaches the new server by itself and finds that his account is
    // unknown.
    Run(15);
    ASSERT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::DeleteGuest));
    Scenes::Find<UniversalYesNoDialog>()->NoPressed();
    Run(1);
    // Begin puts the choice into the game's data, and LoadGameScene then takes the room from
    // there.
    MatchStartConfig::Room(Data().RoomsCollection().CurrentRoomFromServerData().front(),
                           DominoMatchType::AllFive)
        .Begin(Data());
    MainManager::I->LoadGameScene(Data().Room(), false);
    // The match cannot come about without an account, so he has to end up in the menu with a
    // reason and not wait at the table.
    Run(15);
    EXPECT_EQ(MainManager::PresentState(), GameState::MainMenu);
    EXPECT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::PoorConnection));
}

TEST_F(FirstStartTest, is_offered_to_a_guest_who_has_deleted_his_account_however_he_leaves_the_game) {
    PlayFirstMatch();
    TakeFirstChips();
    DialogManager::Instance->ShowAccountDeleting();
    // Deleting asks twice, and the second question appears only after the first yes.
    for (int question = 0; question < 2; ++question) {
        Scenes::Find<UniversalYesNoDialog>()->YesPressed();
        Run(2);
    }
    ASSERT_TRUE(DialogManager::Instance->CheckOpenDialogsExists()) << "he is told that it is gone";
    // Killed while the last dialog is still open, so the deletion must be complete before he
    // confirms that he has read it.
    KillGame();
    Begin();
    Run(10);
    ASSERT_TRUE(IsRegistering());
    EXPECT_TRUE(Part("page/signUp").IsActive()) << "nobody is known here";
}

TEST_F(FirstStartTest, asks_new_players_alone_whether_they_want_to_be_reminded) {
    // Puts the ids in one string, each followed by a space. The short run gives the answer time to
    // arrive before its value is read.
    const auto reminders = [] {
        std::string ids;
        const auto scheduled = Services::Get<IPhoneNotifications>()->Scheduled();
        Run(0.1);
        for (const PhoneNotification& notification : scheduled.Value()) ids += notification.id + " ";
        return ids;
    };
    PlayFirstMatch();
    EXPECT_EQ(Services::Get<IPhoneNotifications>()->PresentPermission(),
              IPhoneNotifications::Permission::Authorized);
    // The ids come in the order of text, not of days, so "15day" stands before "3day".
    EXPECT_EQ(reminders(), "15day 30day 3day 5day 7day ");
    KillGame();
    // The clock moves while the game is dead, so the next start looks to it like a return a day
    // later. That start has to clear the reminders.
    Clock::SetUtc(Clock::UtcNow() + std::chrono::days(1));
    Begin();
    Run(8);
    EXPECT_EQ(reminders(), "");
    EXPECT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::DeepLinkBonusReward))
        << "a gift for having come back";
}

TEST_F(FirstStartTest, leads_to_the_first_match_wherever_the_line_breaks) {
    Begin();
    Run(6);
    // Each moment cuts the line at another point of the way between the click and the table; 0.0
    // does so right after the click.
    for (const double seconds : {0.0, 0.02, 0.04, 0.1, 0.5, 1.5}) {
        SCOPED_TRACE(seconds);
        ASSERT_TRUE(IsRegistering());
        PlayButton().Click();
        Run(seconds);
        SwitchServerOff();
        Run(3);
        SwitchServerOn();
        Run(12);
        EXPECT_EQ(MainManager::PresentState(), GameState::Game);
        EXPECT_FALSE(IsCovered());
        // Brings the registration back for the next round, which begins by checking for it.
        MainManager::I->DeleteAccount();
        Run(8);
    }
}

TEST_F(FirstStartTest, is_followed_by_others_that_end_in_the_menu_wherever_the_line_breaks) {
    PlayFirstMatch();
    for (const double start : {0.1, 1.2, 2.0, 3.2}) {
        // A pause of 0 means that the server stays off for the whole start. Only then may the game
        // consider the connection lost; after 1 or 10 seconds it must have found it again.
        for (const double pause : {1, 10, 0}) {
            SCOPED_TRACE(fmt::format("after {} s for {} s", start, pause));
            KillGame();
            Begin();
            Run(start);
            SwitchServerOff();
            if (pause > 0) {
                Run(pause);
                SwitchServerOn();
            }
            Run(15);
            EXPECT_EQ(MainManager::PresentState(), GameState::MainMenu);
            EXPECT_EQ(MainManager::LostConnectionMain(), pause == 0);
            EXPECT_FALSE(IsCovered());
            // Needed after a pause of 0 alone, so that the next round begins with a server.
            if (!gameServer) SwitchServerOn();
        }
    }
}

TEST_F(FirstStartTest, goes_on_wherever_the_game_was_killed_on_the_way_to_the_table) {
    Begin();
    Run(6);
    for (const double seconds : {0.0, 0.02, 0.1, 0.5, 1.5, 3.0}) {
        SCOPED_TRACE(seconds);
        ASSERT_TRUE(IsRegistering());
        PlayButton().Click();
        Run(seconds);
        KillGame();
        Begin();
        Run(10);
        // Asked after the new start, so it tells whether the token was stored before the kill.
        // With a token he goes on to the first match; without one he has to register again. Either
        // is right, but the state and the window have to agree.
        const bool hasAccount = !SocialWrapperBase::GetToken().empty();
        EXPECT_EQ(MainManager::PresentState(), hasAccount ? GameState::Game : GameState::MainMenu);
        EXPECT_EQ(MenuHistory::CurrentWindow(),
                  hasAccount ? WindowType::TutorialDynamic : WindowType::LoginScreen);
        EXPECT_FALSE(DialogManager::Instance->IsLoading());
        MainManager::I->DeleteAccount();
        Run(8);
    }
}

// First as a guest, who then signs in out of the settings; and on a phone that knows nothing of him.
TEST_F(FirstStartTest, with_play_games_leads_back_to_the_same_account) {
    // Without this app on the phone the sign-in ends with the dialog GPGNotFound, as a later test
    // checks.
    dynamic_cast<DesktopPhone&>(*Services::Get<IPhone>()).apps = {"com.google.android.play.games"};
    PlayFirstMatch();
    const std::string account = Data().User().userId;
    SettingsButton("signIn").Click();
    SignInAs("Ana");
    Run(12);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
    // Signing in has to tie the login to the guest's account rather than open another.
    EXPECT_EQ(Data().User().userId, account);
    EXPECT_FALSE(SettingsButton("signIn").Object().IsActive()) << "he has signed in";

    MainManager::I->DeleteProgress();
    Run(12);
    ASSERT_TRUE(Part("page/signUp").IsActive()) << "nobody is known as a guest any more";
    Part("page/signUp/social").Get<Button>()->Click();
    SignInAs("Ana");
    Run(12);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
    EXPECT_EQ(Data().User().userId, account);
    // The name comes from the account and not from the login, which would give "Ana".
    EXPECT_EQ(Data().Player().firstName, "Bo");
}

TEST_F(FirstStartTest, with_facebook_leads_back_to_the_same_account_on_any_phone) {
    const DataFolder tablet;
    // Makes sure that the first phone's folder is in use after the second has been made.
    Files::SetDataFolder(folder.path);
    PlayFirstMatch();
    TakeFirstChips();
    const std::string account = Data().User().userId;
    const std::uint64_t chips = Data().User().dominoChipsAmount;
    SettingsButton("facebook").Click();
    SignInAs("Ana");
    Run(3);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
    EXPECT_EQ(Data().User().userId, account);
    EXPECT_FALSE(IsCovered());

    MainManager::I->DeleteProgress();
    Run(12);
    ASSERT_TRUE(IsRegistering());
    // The guest has been tied to the other login, so this one must get an account of its own,
    // without his chips and with the name from the login.
    Part("page/signIn/facebook").Get<Button>()->Click(); // the next player on this phone
    SignInAs("Rui");
    Run(12);
    EXPECT_NE(Data().User().userId, account);
    EXPECT_EQ(Data().Player().firstName, "Rui");
    EXPECT_LT(Data().User().dominoChipsAmount, chips);

    // The tablet's folder knows nothing of him, so the chips and the name checked below can only
    // come from the server.
    GoOnWith(tablet);
    ASSERT_TRUE(IsRegistering());
    Part("page/signUp/facebook").Get<Button>()->Click();
    SignInAs("Ana");
    Run(12);
    EXPECT_EQ(Data().User().userId, account);
    EXPECT_EQ(Data().User().dominoChipsAmount, chips);
    EXPECT_EQ(Data().Player().firstName, "Bo");
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
    // The tablet's folder is destroyed at the end of this test, before the fixture. The game must
    // have stopped using it by then.
    KillGame();
    Files::SetDataFolder(folder.path);
}

TEST_F(FirstStartTest, with_facebook_tells_when_there_is_no_server_and_can_be_tried_again) {
    const auto isTold = [] {
        return DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::OfflineSignIn);
    };
    SwitchServerOff();
    Begin();
    Run(6);
    Part("page/signUp/facebook").Get<Button>()->Click();
    Run(2);
    EXPECT_TRUE(isTold());
    EXPECT_TRUE(IsRegistering());
    // Otherwise the check further down would find this old dialog.
    DialogManager::Instance->CloseAllOpenDialogs();
    SwitchServerOn();
    Run(5);
    Part("page/signUp/facebook").Get<Button>()->Click();
    Run(1);
    // Closing the card himself must bring no message, unlike the missing server above.
    Scenes::Find<SignInCard>()->Close();
    Run(1);
    EXPECT_FALSE(isTold()) << "he knows that he has changed his mind";
    EXPECT_FALSE(IsCovered());
}

TEST_F(FirstStartTest, is_undone_when_the_player_signs_in_on_another_phone) {
    PlayFirstMatch();
    // A dialog that is already open must neither keep the sign-out message away nor be lost under
    // it.
    DialogManager::Instance->ShowNotificationMessageDialog("thanks_title", "thanks", "claim", Callback<>());
    const std::string token = SocialWrapperBase::GetToken();
    const Own<WebSocket> tablet = Make<WebSocket>(
        WebSocketSettings{.url = "ws" + gameServer->Address().substr(4) + "/",
                          .headers = {{"auth", Json().Add("token", token).Add("deviceHash", "2").Print()}},
                          .protocol = "Echo"});
    // The first Back is for the note, so the message about signing out has to be there still in
    // the second round. The second Back closes that one, and only then does he get to the
    // registration.
    for (const bool hasReadNote : {false, true}) {
        Run(8);
        ASSERT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::Signout)) << hasReadNote;
        EXPECT_FALSE(IsCovered());
        Keys::Press(Keys::Key::Back);
    }
    Run(12);
    EXPECT_TRUE(IsRegistering());
    // Had this phone connected again, the tablet would have been signed out in its turn.
    EXPECT_TRUE(tablet->IsOpen()) << "this phone has not come back by itself";
}

TEST_F(FirstStartTest, keeps_the_guest_whose_login_has_an_account_of_its_own) {
    dynamic_cast<DesktopPhone&>(*Services::Get<IPhone>()).apps = {"com.google.android.play.games"};
    // Asks the server directly, before the game begins, so that both logins have accounts before
    // the guest exists.
    for (const char* network : {"googlePlayCenter", "facebook"}) {
        const HttpResult result =
            Http::Get(fmt::format("{}/user/signin/{}/test-token-of-ana", gameServer->Address(), network));
        while (!result.IsDone()) Run(0.1);
    }
    PlayFirstMatch();
    TakeFirstChips();
    const std::string guest = Data().User().userId;

    SettingsButton("facebook").Click();
    SignInAs("Ana");
    Run(3);
    EXPECT_EQ(Data().User().userId, guest);
    // The login belongs to somebody else, so the game must not change accounts unasked. With a no
    // the guest stays who he is.
    ASSERT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::ProfileLinked))
        << "he is asked";
    Scenes::Find<UniversalYesNoDialog>()->NoPressed();
    Run(2);
    EXPECT_FALSE(IsCovered());

    // Gives the guest a mission of his own, to see that it does not follow him into the other
    // account.
    Data().Missions().SetValues({{.progress = 3, .goal = 5}});
    SettingsButton("signIn").Click();
    SignInAs("Ana");
    Run(12);
    EXPECT_NE(Data().User().userId, guest);
    EXPECT_TRUE(Data().Missions().Missions().empty()) << "which were the guest's";
    // The guest was left, not deleted: the registration still offers him, and his button leads
    // back to the same id.
    MainManager::I->DeleteProgress();
    Run(12);
    ASSERT_TRUE(IsRegistering());
    Part("page/signIn/guest").Get<Button>()->Click();
    Run(12);
    EXPECT_EQ(Data().User().userId, guest);
}

TEST_F(FirstStartTest, with_play_games_can_fail_and_be_tried_again) {
    // Names the error expected in the log; its last word is the reason set for the sign-in below.
    ExpectError("Authenticate Error: cancelled");
    Begin();
    Run(6);
    dynamic_cast<DesktopSignIn&>(*Services::Get<ISignIn>()).errors["gp"] = "cancelled";
    struct Case {
        std::set<std::string> apps;
        UniversalDialogType told;
    };
    // Without the app he is told that it is missing. With it the sign-in is tried and fails with
    // the error set above, which has a dialog of its own.
    for (const Case& at : {Case{{}, UniversalDialogType::GPGNotFound},
                           Case{{"com.google.android.play.games"}, UniversalDialogType::GPGError}}) {
        dynamic_cast<DesktopPhone&>(*Services::Get<IPhone>()).apps = at.apps;
        const Ref<Button> button = Part("page/signUp/social").Get<Button>();
        button->Click();
        Run(1);
        EXPECT_TRUE(DialogManager::Instance->DialogOfTypeExist(at.told));
        EXPECT_FALSE(DialogManager::Instance->IsLoading());
        EXPECT_TRUE(IsRegistering());
        // The failed try has to give the button back, or he could not try again.
        EXPECT_TRUE(button->isInteractable);
        // Clears the way for the next case, which looks for another dialog.
        DialogManager::Instance->CloseAllOpenDialogs();
        Run(1);
    }
}

TEST_F(FirstStartTest, begins_the_same_with_a_plainer_registration) {
    Begin();
    Run(6);
    for (const char* variant : {"plain", "short"}) {
        Part(variant).SetActive(true);
        // Both variants are set up through the interface they share, so the test needs to know no
        // more than the paths of their parts.
        Part(variant).Get<IRegistrationController>()->Init();
    }
    EXPECT_EQ(Part("plain/play/face/label").Get<Text>()->text, "Play as guest");
    EXPECT_EQ(Part("plain/who").Get<Text>()->text, "No account needed");
    EXPECT_TRUE(Part("short/signUp").IsActive());
    // No name or portrait is chosen here; one click has to be enough to reach the first match.
    Part("short/signUp/play").Get<Button>()->Click();
    Run(5);
    EXPECT_EQ(MainManager::PresentState(), GameState::Game);
}
