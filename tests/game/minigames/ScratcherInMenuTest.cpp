/*
 * Opens the scratch card as a window of the menu, begins it and tries to leave in three ways. Each
 * time the game has to ask first: "no" keeps the card, "yes" ends the game and removes the card
 * with its scene. Settle stands between the steps, because the menu refuses to switch windows
 * while it is still busy with the last switch.
 */
#include "engine/input/Keys.h"
#include "engine/ui/Button.h"
#include "game/data/PromotionData.h"
#include "game/data/player/TutorialData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/minigames/scratch/ScratcherMaskBehavior.h"
#include "game/ui/DialogManager.h"
#include "tests/game/core/RunningGame.h"

namespace {

struct ScratcherInMenuTest : RunningGame {
    ScratcherInMenuTest() {
        // Set before the menu opens and the profile is asked for. The test begins three cards, one
        // for each way out.
        server.replies["profile"].Set("tokens", 3);
        OpenMenu();
        Data().Promotions().IsFirstLaunch = false;
        Data().Tutorial().Tutorial.Set(TutorialType::ScratcherHowToPlay, true);
        Settle();
    }

    static WindowType Settle() {
        Run(3);
        // Waits five seconds at most, so a switch that never ends fails a check instead of hanging
        // the test.
        for (int i = 0; i < 50 && MainMenuManager::I->menuHistory->CanNotSwitchWindow(); ++i) Run(0.1);
        Run(0.5);
        return MenuHistory::CurrentWindow();
    }
    static SceneObject& At(std::string_view path) {
        return *MainMenuManager::I->Object().Find("screens")->Find(path);
    }
    static std::size_t Cards() { return Scenes::FindAll<ScratcherMaskBehavior>(true).size(); }
    static void BeginGame() {
        Drag({400, 600}, 200, 0.2);
        Run(0.2);
        ASSERT_TRUE(Data().MiniGames().MiniGameInProgress());
    }
    static WindowType Answer(const std::string& button) {
        Run(0.5);
        const auto buttons = Scenes::FindAll<Button>();
        const auto found = std::ranges::find_if(buttons, [&](const auto& shown) {
            // Found by the end of its path, so it does not matter which dialog asks.
            return shown->Object().Path().ends_with("buttons/" + button);
        });
        if (found == buttons.end()) {
            ADD_FAILURE() << "Nobody asks";
        } else {
            Tap((*found)->Object());
        }
        return Settle();
    }
};

}

// By the key, by the cross, and by a balance that leads to the store.
TEST_F(ScratcherInMenuTest, a_begun_card_is_only_left_by_who_wants_to_and_is_gone_then) {
    const auto pressKey = [] { Keys::Press(Keys::Key::Back); };
    const auto pressCross = [] {
        Tap(*Scenes::Find<ScratcherMaskBehavior>()->Object().Parent()->Find("back"));
    };
    const auto pressBalance = [] { Tap(At("edges/top/balances/tokens")); };
    for (const std::function<void()>& leave :
         {std::function<void()>(pressKey), std::function<void()>(pressCross),
          std::function<void()>(pressBalance)}) {
        MainMenuManager::I->info->OpenWindow(WindowType::ScratcherMiniGame);
        ASSERT_EQ(Settle(), WindowType::ScratcherMiniGame);
        EXPECT_EQ(Cards(), 1u);
        BeginGame();
        leave();
        EXPECT_EQ(Answer("no"), WindowType::ScratcherMiniGame);
        // She has said no once, and must be asked again all the same.
        leave();
        EXPECT_NE(Answer("yes"), WindowType::ScratcherMiniGame);
        EXPECT_FALSE(Data().MiniGames().MiniGameInProgress());
        EXPECT_EQ(Cards(), 0u);
        EXPECT_FALSE(Scenes::IsLoaded("ScratcherScene"));
        // The ways out lead to different windows, the balance to the store. She goes back step by
        // step, five at most, so that the next round starts from the same place.
        for (int i = 0; i < 5 && MenuHistory::CurrentWindow() != WindowType::MainMenuScroll; ++i) {
            pressKey();
            Settle();
        }
        EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
    }
}
