/*
 * Types names into the field of the player's window and checks that it falls back to the old one
 * when the new one is blank, refused or left without a reply. Each case prepares the reply,
 * empties the record of requests, types, presses Enter and lets time pass.
 */
#include "game/profile/PlayerName.h"

#include "engine/input/Keys.h"
#include "engine/ui/TextField.h"
#include "game/data/player/PlayerData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/ui/DialogManager.h"
#include "tests/game/core/RunningGame.h"

TEST_F(RunningGame, a_player_keeps_his_name_unless_the_server_takes_the_new_one) {
    server.replies["profile"].Add("firstName", "Ana");
    OpenMenu();
    Run(5);
    MainMenuManager::I->info->OpenWindow(WindowType::PlayerScreen);
    Run(2);
    TextField& field = *Scenes::Find<PlayerName>()->Object().Get<TextField>();
    EXPECT_EQ(field.Value(), "Ana");
    struct Case {
        const char* typed;
        Json reply; // none at all if it is missing
        const char* kept;
        double seconds;
        int requests;
    };
    // Blank names, also those of a wide space and one without width, must be stopped before a
    // request. Code 133 is a refusal. Bea gets no reply, so the 11 seconds have to outlast the
    // loading dialog.
    for (const Case& at :
         {Case{"   ", Json(), "Ana", 0.5, 0}, Case{"\u3000\u200B", Json(), "Ana", 0.5, 0},
          Case{"B", Json().Add("code", 133), "Ana", 0.5, 1}, Case{"Bea", Json(), "Ana", 11, 1}}) {
        server.replies["updateProfile"] = at.reply;
        server.TakeNames();
        field.BeginTyping();
        field.SetValue(at.typed);
        Keys::Press(Keys::Key::Enter);
        Run(at.seconds);
        EXPECT_EQ(field.Value(), at.kept) << at.typed;
        EXPECT_FALSE(DialogManager::Instance->IsLoading()) << at.typed;
        const std::vector<std::string> names = server.TakeNames();
        EXPECT_EQ(std::ranges::count(names, "updateProfile"), at.requests) << at.typed;
    }
}
