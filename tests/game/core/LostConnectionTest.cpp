/*
 * Takes the connections of a running game down and up again, and checks what the hub tells, what
 * the player sees and where his answers lead. The Listener gathers the hub's three events as
 * words, and Take empties it, so each comparison covers only what happened since the one before.
 * Delays are checked by running time to just before and just after them.
 */
#include "engine/ui/Button.h"
#include "game/match/level/Level.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/UniversalDialog.h"
#include "tests/LogLines.h"
#include "tests/game/core/RunningGame.h"
#include "tests/game/table/SetMatch.h"

#include <gmock/gmock.h>

using testing::Contains;

namespace {

// Writes down what the hub tells of the connections.
struct Listener : Host {
    std::string heard;

    explicit Listener(MainManager& hub) {
        hub.OnLostConnectionMain.Add(this, &Listener::LostMain);
        hub.OnLostConnectionGame.Add(this, &Listener::LostGame);
        hub.OnRecoverConnection.Add(this, &Listener::Recovered);
    }
    std::string Take() { return std::exchange(heard, {}); }

    void LostMain() { heard += "main "; }
    void LostGame() { heard += "game "; }
    void Recovered() { heard += "back "; }
};

struct LostConnectionTest : RunningGame {
    LostConnectionTest() { OpenMenu(); }

    static bool IsTold() {
        return DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::WarningNoInternet);
    }
    static void PressButton(std::string_view name = "close") {
        // A dialog with a button of this name has to be open, since what is found is dereferenced
        // unchecked.
        const Ref<UniversalDialog> dialog = Scenes::Find<UniversalDialog>();
        dialog->Object().Find("card/buttons")->Find(name)->Get<Button>()->Click();
    }
};

}

TEST_F(LostConnectionTest, is_told_at_once_in_the_menu_and_later_elsewhere_but_not_in_a_match) {
    struct Case {
        GameState state;
        double seconds; // until it is heard of
        bool isTold;
    };
    for (const Case& place : {Case{GameState::MainMenu, 0, true}, Case{GameState::MatchMaking, 3, true},
                              Case{GameState::Game, 3, false}, Case{GameState::WaitRound, 3, false}}) {
        SCOPED_TRACE(EnumNames<GameState>::Of(place.state));
        Hub().SetState(place.state);
        Listener listener(Hub());
        LoseConnection();
        // With a delay of 3 seconds nothing is heard at 2.9 and the loss is heard at 3.1. In the
        // menu it is heard before any time passes, and the second Take shows that it is not told
        // again.
        if (place.seconds > 0) Run(place.seconds - 0.1);
        EXPECT_EQ(listener.Take(), place.seconds > 0 ? "" : "main ");
        Run(0.2);
        EXPECT_EQ(listener.Take(), place.seconds > 0 ? "main " : "");
        EXPECT_EQ(IsTold(), place.isTold);
        Hub().SetLostConnectionMain(false);
        EXPECT_EQ(listener.Take(), "back ");
        // Longer than the delay, so a dialog still on its way would have come by now.
        Run(6);
        EXPECT_FALSE(IsTold());
    }
}

TEST_F(LostConnectionTest, that_is_short_is_not_told) {
    Hub().SetState(GameState::MatchMaking);
    Listener listener(Hub());
    LoseConnection();
    // One second of the three that this state waits. The recovery calls off the pending message
    // but is itself told, although nobody had heard of the loss.
    Run(1);
    Hub().SetLostConnectionMain(false);
    Run(4);
    EXPECT_EQ(listener.Take(), "back ");
    EXPECT_FALSE(IsTold());
}

TEST_F(LostConnectionTest, is_heard_of_once_by_who_has_listened_since_before_a_restart) {
    Listener listener(Hub());
    Hub().Restart();
    Run(10);
    ASSERT_EQ(Hub().State(), GameState::MainMenu);
    // One word for each event shows that the restart has neither dropped the listener nor added it
    // twice.
    EXPECT_EQ(listener.Take(), "back ");
    LoseConnection();
    EXPECT_EQ(listener.Take(), "main ");
}

// As the player sees it when a server goes and comes.
TEST_F(LostConnectionTest, holds_the_player_only_when_it_was_there_before) {
    ASSERT_FALSE(Hub().LostConnectionMain());
    EXPECT_FALSE(DialogManager::Instance->IsLoading());

    // Here the server goes away, and the hub has to notice it and connect again without help from
    // the test. After about two seconds the dialog has given way to the loading sign, which is
    // gone four seconds later.
    server.guest->Drop();
    Run(0.1);
    EXPECT_TRUE(IsTold());
    Run(2);
    EXPECT_FALSE(Hub().LostConnectionMain());
    EXPECT_FALSE(IsTold());
    EXPECT_TRUE(DialogManager::Instance->IsLoading());
    Run(4);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
}

TEST_F(LostConnectionTest, leads_to_the_robots_with_the_dialogs_button) {
    // Starts from another window, so that the offline one can only have been reached through the
    // button.
    MainMenuManager::I->info->OpenWindow(WindowType::RoomScroll);
    LoseConnection();
    Run(0.5);
    PressButton();
    Run(3);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::OfflineGameScreen);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
    EXPECT_FALSE(IsTold());
}

TEST_F(LostConnectionTest, to_the_table_can_be_waited_for_or_left) {
    Listener listener(Hub());
    const LogLines log;
    // In the menu a lost table is only written to the log, while its recovery is told all the
    // same.
    Hub().SetLostConnectionGame(true); // as before the first table
    EXPECT_EQ(listener.Take(), "");
    EXPECT_THAT(log.lines, Contains("[MainManager]: LostConnection = True"));
    Hub().SetLostConnectionGame(false);
    EXPECT_EQ(listener.Take(), "back ");

    Set(Data().Match().IsNetworkGame, true);
    Scenes::Load("BoneGeneration", [] { Level::I->Subscribe(); });
    Hub().SetState(GameState::Game);
    Run(0.1);
    Hub().SetLostConnectionGame(true);
    EXPECT_EQ(listener.Take(), "game ");
    // The loss is told at once, but loading covers the table only after five seconds: not yet at
    // 4.9, but at 5.1.
    Run(4.9);
    EXPECT_FALSE(DialogManager::Instance->IsLoading()) << "he only sees the sign";
    Run(0.2);
    EXPECT_TRUE(DialogManager::Instance->IsLoading());
    Hub().SetLostConnectionGame(false);
    Run(1);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());

    Hub().SetLostConnectionGame(true);
    for (const char* answer : {"yes", "no"}) { // go on waiting, or play without the server
        // Each answer needs an open dialog, so after yes it has to come back within eleven seconds
        // for no to be pressed.
        Run(11);
        PressButton(answer);
    }
    Run(4);
    EXPECT_EQ(Scenes::PresentName(), "MainMenu");
    EXPECT_EQ(Hub().State(), GameState::MainMenu);
}
