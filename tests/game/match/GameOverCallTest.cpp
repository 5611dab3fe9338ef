/*
 * Raises by hand the calls with which the server ends a match, and checks which dialog the player
 * sees and where he is led. Each test starts from the menu that the fixture opens. Frames have to
 * run between a call, the answer to its dialog and the checks, because dialogs and scenes take
 * time to change.
 */
#include "engine/input/Keys.h"
#include "engine/scene/Scenes.h"
#include "game/data/rooms/RoomData.h"
#include "game/menu/MenuHistory.h"
#include "game/net/NetworkService.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/UniversalYesNoDialog.h"
#include "tests/game/core/RunningGame.h"
#include "tests/game/table/SetMatch.h"

namespace {

struct GameOverCallTest : RunningGame {
    GameOverCallTest() { OpenMenu(); }

    static NetworkService& Network() { return *Services::Get<NetworkService>(); }
};

}

TEST_F(GameOverCallTest, tells_why_the_server_has_ended_a_match_and_leads_back_to_the_rooms) {
    for (const auto& [event, type] :
         {std::pair{&Network().OnRoomNotFound, UniversalDialogType::MatchEnded},
          {&Network().OnOversleptTwoTurns, UniversalDialogType::OversleptTwoTurns},
          {&Network().OnOpponentLeftRoomToEarly, UniversalDialogType::OpponentLeftRoomTooEarly}}) {
        // Set anew for each call, so that the check for false below shows that this call has
        // cleared it.
        Set(Data().Match().IsRevenge(), true);
        event->Raise();
        Run(1);
        ASSERT_TRUE(DialogManager::Instance->DialogOfTypeExist(type));
        Keys::Press(Keys::Key::Back);
        Run(5);
        EXPECT_FALSE(DialogManager::Instance->DialogOfTypeExist(type));
        EXPECT_FALSE(Data().Match().IsRevenge());
        EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::RoomScrollTwo);
    }
}

TEST_F(GameOverCallTest, leaves_nobody_behind_if_he_reads_another_message_while_the_scene_changes) {
    DialogManager& dialogs = *DialogManager::Instance;
    // Another dialog is already open when the call comes, so there is more than one to close on
    // the way back.
    dialogs.ShowPreChallengeRoomDialog("Ana", {});
    Network().OnOversleptTwoTurns.Raise();
    Run(1);
    MainManager::ReturnFromMatch();
    // Fifty presses 0.3 seconds apart cover 15 seconds, so they fall before, during and after the
    // change of scene.
    for (int press = 0; press < 50; ++press) {
        Run(0.3);
        Keys::Press(Keys::Key::Back);
    }
    EXPECT_FALSE(dialogs.CheckOpenDialogsExists());
    EXPECT_EQ(MainManager::PresentState(), GameState::MainMenu);
}

TEST_F(GameOverCallTest, without_chips_there_is_no_other_match) {
    // A wager of 200 against 100 chips: the yes below can't lead to another match and brings up
    // the offer instead.
    Set(Data().Room().wager, 200);
    Data().User().dominoChipsAmount = 100;
    Network().OnRoomNotFound.Raise();
    Run(1);
    Scenes::Find<UniversalYesNoDialog>()->YesPressed();
    Run(1);
    ASSERT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::UpsellRoomTier1));
    DialogManager::Instance->CloseAllOpenDialogs();
    Run(5);
    EXPECT_EQ(MainManager::PresentState(), GameState::MainMenu);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::RoomScrollTwo);
}
