/*
 * Plays the way from the main menu to the big wheel and back, against a scripted server. Begin
 * answers with a profile, opens the menu and clears its first dialogs; after that Go and PressBack
 * move between windows and return the one that Settle finds at the end. The tests compare that
 * window with the number of wheels that exist, the closings an Ear has heard and the requests the
 * server got. Settle is needed after a move because windows take several frames to change.
 */
#include "engine/input/Keys.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/data/PromotionData.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/TutorialData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/cards/BigBlocksGrid.h"
#include "game/minigames/wheel/SpinWheelButton.h"
#include "game/minigames/wheel/SpinwheelWindow.h"
#include "game/ui/DialogManager.h"
#include "tests/game/core/RunningGame.h"

#include <fmt/format.h>

namespace {

// Ana goes to the big wheel and comes back to the menu.
struct SpinwheelInMenuTest : RunningGame {
    // The profile is the inside of a JSON object without its braces, and is put after a comma:
    // "tokens":2 becomes the last member of the reply. An empty one would leave that comma
    // dangling. Doubled braces in the pattern are how fmt writes a single one.
    void Begin(std::string_view profile) {
        server.replies["profile"] = Json::Parse(fmt::format(
            R"({{"code":0,"userId":"ana","userKey":"key-of-ana","token":"token-of-ana","country":"BR",)"
            R"("gamesAmount":{{"total":1}},{}}})",
            profile));
        OpenMenu();
        Data().RemoteConfig().RouletteFreeChipsFlow = "a";
        Data().Promotions().IsFirstLaunch = false;
        Run(6);
        // Asks again after each round, since closing one dialog can make room for the next.
        while (DialogManager::Instance->CheckOpenDialogsExists()) { // about her free token
            DialogManager::Instance->CloseAllOpenDialogs();
            Run(2);
        }
    }

    static MenuHistory& History() { return *MainMenuManager::I->menuHistory; }
    // Waits 2 seconds, then up to 5 more while the history refuses to switch, then half a second.
    // A switch that stays blocked therefore shows up as the wrong window and not as a hang.
    static WindowType Settle() {
        Run(2);
        for (int i = 0; i < 50 && History().CanNotSwitchWindow(); ++i) Run(0.1);
        Run(0.5);
        return MenuHistory::CurrentWindow();
    }
    static WindowType PressBack() {
        Keys::Press(Keys::Key::Back);
        return Settle();
    }
    static WindowType Go(WindowType window) {
        MainMenuManager::I->info->OpenWindow(window);
        return Settle();
    }
    static std::size_t Wheels() { return Scenes::FindAll<SpinwheelWindow>(true).size(); }
    static bool CanPressBalances() {
        return MainMenuManager::I->Object()
            .Find("screens/edges/top/balances/chips")
            ->Get<Button>()
            ->isInteractable;
    }
    static const SceneObject& SpinButton() { return Scenes::Find<SpinWheelButton>(true)->Object(); }
};

// Hears that the wheel has closed.
struct Ear : Host {
    int closings = 0;
    void Hear() { ++closings; }
};

}

TEST_F(SpinwheelInMenuTest, a_free_token_leads_there_at_the_start_and_what_else_is_offered_waits) {
    Begin(R"("freeToken":true,"starterPack":1)");
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::SpinwheelMiniGame);
    EXPECT_FALSE(CanPressBalances());
    const auto isOffered = [] {
        return DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::StarterBundleTier2);
    };
    EXPECT_FALSE(isOffered());
    EXPECT_EQ(PressBack(), WindowType::MainMenuScroll);
    EXPECT_TRUE(CanPressBalances());
    EXPECT_TRUE(isOffered());
    EXPECT_EQ(Wheels(), 0u);
    EXPECT_FALSE(Scenes::IsLoaded("SpinwheelScene"));
}

TEST_F(SpinwheelInMenuTest, its_scene_goes_with_it_whichever_way_she_leaves) {
    Begin(R"("tokens":2)");
    ASSERT_EQ(Go(WindowType::MiniGameScreen), WindowType::MiniGameScreen);
    // The second round shows that the scene can be loaded again after it has gone.
    for (int i = 0; i < 2; ++i) {
        ASSERT_EQ(Go(WindowType::SpinwheelMiniGame), WindowType::SpinwheelMiniGame);
        EXPECT_EQ(Wheels(), 1u);
        Ear ear;
        MainMenuManager::OnSpinwheelClose.Add(&ear, &Ear::Hear);
        Scenes::Find<SpinwheelWindow>()->BuyToken();
        EXPECT_EQ(Settle(), WindowType::Store);
        EXPECT_EQ(Wheels(), 0u);
        // The store has replaced the wheel, whose count was 0, so going back has to load a new
        // one. This detour must not count as a closing; only the next press back does.
        EXPECT_EQ(PressBack(), WindowType::SpinwheelMiniGame);
        EXPECT_EQ(Wheels(), 1u);
        EXPECT_EQ(ear.closings, 0) << "she has not left yet";
        EXPECT_EQ(PressBack(), WindowType::MiniGameScreen);
        EXPECT_EQ(Wheels(), 0u);
        EXPECT_EQ(ear.closings, 1);
    }
    EXPECT_EQ(PressBack(), WindowType::MainMenuScroll);
}

// She goes to the store in the very moment in which the scene arrives.
TEST_F(SpinwheelInMenuTest, a_wheel_that_cannot_open_counts_as_closed) {
    Begin(R"("tokens":2)");
    Ear ear;
    MainMenuManager::OnSpinwheelClose.Add(&ear, &Ear::Hear);
    MainMenuManager::I->info->OpenWindow(WindowType::SpinwheelMiniGame);
    // No frame runs between the two calls, so the store is asked for while the wheel is still on
    // its way. Whoever waits for the closing must hear it all the same, and the loading sign must
    // not stay.
    MainMenuManager::I->info->OpenWindow(WindowType::Store);
    EXPECT_EQ(Settle(), WindowType::Store);
    EXPECT_EQ(Wheels(), 0u);
    EXPECT_EQ(PressBack(), WindowType::MainMenuScroll);
    EXPECT_EQ(ear.closings, 1);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
}

TEST_F(SpinwheelInMenuTest, a_turning_wheel_asks_before_she_leaves_it) {
    Begin(R"("tokens":2)");
    ASSERT_EQ(Go(WindowType::SpinwheelMiniGame), WindowType::SpinwheelMiniGame);
    Tap(*Scenes::Find<SpinwheelWindow>()->Object().Find("game/spin"));
    EXPECT_EQ(PressBack(), WindowType::SpinwheelMiniGame);
    EXPECT_TRUE(DialogManager::Instance->CheckOpenDialogsExists());
    DialogManager::Instance->CloseAllOpenDialogs();
    // Long enough for the spin to end, after which the back key leaves without a question.
    Run(15);
    EXPECT_EQ(PressBack(), WindowType::MainMenuScroll);
}

// She sees none of them any more.
TEST_F(SpinwheelInMenuTest, a_game_that_closes_takes_no_press_and_no_token) {
    Begin(R"("tokens":2)");
    Data().Tutorial().Tutorial.Set(TutorialType::ScratcherHowToPlay, true);
    struct Game {
        WindowType window;
        const char* part; // on which a press begins a game
    };
    for (const Game& game : {Game{WindowType::SpinwheelMiniGame, "game/spin"},
                             {WindowType::SpinwheelMiniGame, "game/wheel"},
                             {WindowType::ScratcherMiniGame, "room/card/board/marks/mark5"},
                             {WindowType::HiLoMinigame, "room/game/buttons/next/play"}}) {
        SCOPED_TRACE(game.part);
        for (const bool isClosing : {true, false}) {
            ASSERT_EQ(Go(game.window), game.window);
            // Found before the back key is pressed, because CurrentScreen can be another one
            // afterwards.
            const SceneObject& part = *History().CurrentScreen()->Find(game.part);
            // Empties the list, so that the count below covers this press alone.
            server.TakeNames();
            if (isClosing) Keys::Press(Keys::Key::Back);
            Run(0.1);
            part.Get<Button>() ? Tap(part) : Drag(MiddleOf(part), 80, 0.1);
            Run(1);
            // The bool serves as the number: no request while the window closes, exactly one while
            // it is open. The second case proves that the press would have begun a game.
            EXPECT_EQ(std::ranges::count(server.TakeNames(), "spendToken"), !isClosing);
            Data().MiniGames().StopMiniGamesProgress(); // she is not asked
            if (!isClosing) PressBack();
            Settle();
        }
    }
}

// --- The menu's own button

TEST_F(SpinwheelInMenuTest, the_menus_button_counts_down_to_the_next_free_token) {
    Begin(R"("tokens":2)");
    struct Case {
        int secondsAgo; // that the last one came
        const char* time;
    };
    // The button counts to 24 hours and 3 seconds after the last token. With 86340 seconds gone,
    // 86403 - 86340 leaves 63, shown as 00:01:03. At 86403 nothing is left, the time disappears
    // and the offer takes its place.
    for (const Case& each :
         {Case{0, "24:00:03"}, Case{3, "24:00:00"}, Case{4, "23:59:59"}, Case{24 * 3600 - 60, "00:01:03"},
          Case{24 * 3600 + 2, "00:00:01"}, Case{24 * 3600 + 3, ""}}) {
        // Whole seconds keep a fraction from moving the text by one, and the frames of length 0
        // below let no game time pass before it is read.
        const auto now = std::chrono::floor<std::chrono::seconds>(Clock::UtcNow());
        Data().User().lastFreeTokenIssuedAt = now.time_since_epoch().count() - each.secondsAgo;
        Clock::SetUtc(now);
        History().SwitchWindow(WindowType::Store);
        Frames::Run(0);
        History().SwitchWindow(WindowType::MainMenuScroll);
        Frames::Run(0);
        const SceneObject& time = *SpinButton().Find("offer/time");
        EXPECT_EQ(time.IsActive() ? time.Get<Text>()->text : "", each.time) << each.secondsAgo;
        EXPECT_NE(time.IsActive(), SpinButton().Find("offer/now")->IsActive());
    }
}

TEST_F(SpinwheelInMenuTest, the_menus_button_opens_it_once_the_server_has_answered_if_she_is_still_there) {
    Begin(R"("tokens":2)");
    server.isSilent = true;
    Tap(*SpinButton().Find("offer"));
    Run(1);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
    Run(10); // it gives up
    server.isSilent = false;
    Tap(*SpinButton().Find("offer"));
    EXPECT_EQ(Settle(), WindowType::SpinwheelMiniGame);
    EXPECT_EQ(PressBack(), WindowType::MainMenuScroll);

    Tap(*SpinButton().Find("offer"));
    // She moves on before the answer can arrive. It must neither pull her to the wheel nor leave
    // the wheel in the history, which the press back would bring up.
    MainMenuManager::I->info->OpenWindow(WindowType::MiniGameScreen);
    EXPECT_EQ(Settle(), WindowType::MiniGameScreen);
    EXPECT_EQ(PressBack(), WindowType::MainMenuScroll);
    LoseConnection();
    Run(0.1);
    EXPECT_FALSE(SpinButton().Find("offer")->IsActive());
}
