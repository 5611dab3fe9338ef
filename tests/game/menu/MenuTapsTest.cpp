/*
 * Taps the controls of a menu screen while the change to that screen is still running, and expects
 * what the same tap brings once the menu is at rest. One helper collects the controls seen on the
 * settled screen, another repeats the change for each of them and taps a little later every time.
 * Each round goes back to the games first, so that rounds don't build on one another. Time passes
 * only in simulated frames, and the fixture's two counters tell how often a button was clicked and
 * how many taps really came early.
 */
#include "engine/input/Keys.h"
#include "engine/scene/EnumNames.h"
#include "engine/ui/Button.h"
#include "game/data/MainMenuBlockType.h"
#include "game/data/PromotionData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/cards/BigBlocksGrid.h"
#include "game/services/ILoadingCoverService.h"
#include "game/ui/DialogManager.h"
#include "tests/game/core/RunningGame.h"

#include <fmt/format.h>

namespace {

// Ana is quick: she taps what she sees while the menu still changes its screen.
struct MenuTapsTest : RunningGame {
    int clicks = 0;
    int early = 0; // taps before the screen had come

    // Two rooms are put in by hand, so the screen of rooms has cards to tap whatever the server
    // would have sent.
    MenuTapsTest() {
        OpenMenu();
        Run(3);
        SignInWithFacebook();
        Data().Tutorial().IsAllFiveTutorialPassed = true; // else its rules open over the rooms
        Data().RoomsCollection().SetValues(
            R"({"data":[{"_id":"a","name":"Hawaii","wager":100,"prizeMultiplier":95,"neededPlayersAmount":2},)"
            R"({"_id":"b","name":"Sports Bar","wager":200,"prizeMultiplier":190,"neededPlayersAmount":2}]})");
    }

    // Each tap takes some seconds, and there are hundreds of them.
    static void Run(double seconds) {
        // The 0.01 makes up for the rounding of summed steps: Run(0.1) stops when passed reaches
        // about 0.1, after two frames, where a bare comparison could add a third.
        for (double passed = 0; passed < seconds - 0.01; passed += 0.05) Frames::Run(0.05);
    }
    static bool IsChanging() { return MainMenuManager::I->menuHistory->CanNotSwitchWindow(); }
    // A dialog that is still loading counts as well, since the outcome of a tap isn't settled
    // before it has come.
    static bool IsBusy() { return IsChanging() || DialogManager::Instance->IsLoading(); }
    // Until nothing has happened for a second.
    static void Settle() {
        // It takes 20 quiet frames of 0.05 in a row. A single busy frame sets the count back to 0,
        // so a short pause between two changes isn't taken for the end.
        for (int quiet = 0; quiet < 20; quiet = IsBusy() ? 0 : quiet + 1) Frames::Run(0.05);
    }
    static void GoBack() {
        Keys::Press(Keys::Key::Back);
        Run(0.05);
    }

    // And nothing lies over the games.
    static bool IsAtHome() {
        // The screen kept as current isn't proof enough, as a dialog may cover it. So the object
        // hit in the middle of a 1920 by 1080 picture has to belong to the menu; if nothing is
        // hit, she isn't at home.
        const Ref<SceneObject> middle = Pointer::ObjectAt({960, 540});
        return MenuHistory::CurrentWindow() == WindowType::MainMenuScroll && middle &&
               middle->IsUnder(MainMenuManager::I->Object());
    }
    // The change to this screen has just begun.
    static void BeginChangeTo(WindowType screen) {
        // Earlier taps may have left several screens or dialogs open, so Back is pressed up to
        // nine times, with a rest after each. The assertion ends just this method, not the test
        // that called it.
        for (int i = 0; i < 9 && !IsAtHome(); ++i) GoBack(), Settle();
        ASSERT_TRUE(IsAtHome());
        const bool isHome = screen == WindowType::MainMenuScroll;
        // An earlier tap may have moved the row, which would change what a tap brings. Screens
        // without such a row give null here and are left as they are.
        if (const Ref<BigBlocksGrid> row = MainMenuManager::I->info->GetWindow<BigBlocksGrid>(screen))
            row->SetScrollToElement(0);
        // The games are open already, so a change to them needs a detour: the store is opened,
        // comes to rest, and Back then begins the change that is wanted.
        MainMenuManager::I->info->OpenWindow(isHome ? WindowType::Store : screen);
        Run(0.05);
        if (!isHome) return;
        Settle();
        // The centred block is set before the way back begins, so that the games come with the
        // same card in the middle in every round.
        Data().Promotions().SaveCenteredBlock(MainMenuBlockType::AllFives);
        GoBack();
    }

    static bool IsSeen(const SceneObject& control) {
        // An inactive control isn't looked up at all. Otherwise the pointer must hit the control
        // or something within it, so one that is covered at its middle counts as unseen, even if
        // its rim shows.
        const Ref<SceneObject> hit =
            control.IsActiveInHierarchy() ? Pointer::ObjectAt(MiddleOf(control)) : nullptr;
        return hit && hit->IsUnder(control);
    }
    template<class T>
    void AddSeen(std::vector<Ref<SceneObject>>& seen) {
        for (const Ref<T>& control : MainMenuManager::I->Object().GetAllDown<T>()) {
            if (IsSeen(control->Object())) seen.emplace_back(&control->Object());
        }
    }

    void CountClick() { ++clicks; }
    // How often it was clicked, where she is then, and what stands in the middle there.
    std::string Tap(const SceneObject& control) {
        // Set back for each tap, so that the text below tells of this one alone. For a card
        // without a button it stays 0.
        clicks = 0;
        RunningGame::Tap(control);
        Settle();
        // Read after the menu has settled, as the tap may have led to another screen. That one may
        // have no row, or a row with nothing in the middle, and the name is then left empty.
        const Ref<SceneObject> screen = MainMenuManager::I->menuHistory->CurrentScreen();
        const Ref<BigBlocksGrid> row = screen ? screen->Get<BigBlocksGrid>() : nullptr;
        const Ref<BigBlockBehavior> middle = row ? row->CurrentCenteredElement() : nullptr;
        // Everything goes into one text, so a single comparison finds a lost click, a double one,
        // a wrong screen, a wrong card or an unexpected dialog. A button that opens the settings
        // might give "1 clicks, Setting " and nothing more.
        return fmt::format(
            "{} clicks, {} {}{}{}", clicks, EnumNames<WindowType>::Of(MenuHistory::CurrentWindow()),
            middle ? middle->Object().name : "", MainMenuManager::I->menuHistory->UploadedSceneName(),
            DialogManager::Instance->CheckOpenDialogsExists() ? ", and a dialog" : "");
    }

    // In each tenth of a second from when it is seen, until the screen has come.
    void TapWhileItComes(const SceneObject& control, WindowType screen) {
        // The first tap is made on the settled screen, and its outcome is the measure for all the
        // early ones.
        BeginChangeTo(screen);
        Settle();
        const std::string usual = Tap(control);
        int tenths = 0;
        // If the control is first seen after 4 tenths, the first round taps at 4, the second waits
        // 5 at once, the third 6, and so on. The round that finds the change over still taps, and
        // is the last.
        for (bool isComing = true; isComing;) {
            BeginChangeTo(screen);
            Run(0.1 * ++tenths);
            // The wait also ends with the change itself, so a control that stays hidden until then
            // doesn't hold it up.
            for (; IsChanging() && !IsSeen(control); ++tenths) Run(0.1);
            isComing = IsChanging();
            if (isComing) ++early;
            EXPECT_EQ(Tap(control), usual) << control.Path() << " after " << tenths << " tenths of a second";
        }
    }
    void TapAllOf(WindowType screen, std::string_view part) {
        BeginChangeTo(screen);
        Settle();
        // Collected once, from the settled screen. The same objects are tapped in all later
        // rounds, so they have to outlast the changes between the screens.
        std::vector<Ref<SceneObject>> controls;
        AddSeen<Button>(controls);
        AddSeen<BigBlockBehavior>(controls);
        for (const Ref<SceneObject>& control : controls) {
            if (control->Path().find(part) == std::string::npos) continue;
            // A control found as a card may have no button; it is then judged by the screen, the
            // card and the dialog alone.
            if (const Ref<Button> button = control->Get<Button>())
                button->OnClick.Add(this, &MenuTapsTest::CountClick);
            TapWhileItComes(*control, screen);
        }
        // Without this the test would also pass if the changes were over before any tap, and so
        // prove nothing.
        EXPECT_GT(early, 10);
    }
};

}

TEST_F(MenuTapsTest, whatever_is_seen_of_the_coming_games_takes_a_tap) {
    TapAllOf(WindowType::MainMenuScroll, "windows");
}
TEST_F(MenuTapsTest, whatever_is_seen_around_the_coming_games_takes_a_tap) {
    TapAllOf(WindowType::MainMenuScroll, "edges");
}
TEST_F(MenuTapsTest, whatever_is_seen_of_the_coming_rooms_takes_a_tap) {
    TapAllOf(WindowType::RoomScroll, "");
}
TEST_F(MenuTapsTest, whatever_is_seen_of_the_coming_small_games_takes_a_tap) {
    TapAllOf(WindowType::MiniGameScreen, "windows");
}
TEST_F(MenuTapsTest, whatever_is_seen_of_the_coming_store_takes_a_tap) {
    TapAllOf(WindowType::Store, "");
}

// Between two frames its button may make way for the card.
TEST_F(MenuTapsTest, a_small_game_beside_the_middle_comes_there_whenever_its_button_was_tapped) {
    BeginChangeTo(WindowType::MiniGameScreen);
    Settle();
    const Ref<BigBlocksGrid> row = MainMenuManager::I->menuHistory->CurrentScreen()->Get<BigBlocksGrid>();
    // The wheel's card has to stand beside the middle when the screen comes, since the test asks
    // whether the tap brings it there.
    const Ref<BigBlockBehavior> wheel = row->Object().Find("row/cards/wheel")->Get<BigBlockBehavior>();
    const SceneObject& play = *wheel->Object().Find("card/play");
    for (const int rate : {20, 60, 120}) {
        // A press lasts a twentieth of a second at each rate: 1 frame at 20, 3 at 60, 6 at 120. As
        // the rounds are the same number of frames apart, each press begins where the one before
        // it ended.
        const int tap = rate / 20; // frames, so that none is left out
        bool isComing = true;
        for (int frames = 0; isComing; frames += tap) {
            BeginChangeTo(WindowType::MiniGameScreen);
            // Waits for the given frames and then on until the button is seen, so the first few
            // rounds may all press at the same moment.
            for (int i = 0; i < frames || !IsSeen(play); ++i) Frames::Run(1.0 / rate);
            // Asked before the press, because the change may end while the button is held. The
            // round that finds it over is still played, and is the last.
            isComing = IsChanging();
            Pointer::Press(0, MiddleOf(play));
            for (int i = 0; i < tap; ++i) Frames::Run(1.0 / rate);
            // The middle is worked out again, since the card may have moved while the pointer was
            // down.
            Pointer::Release(0, MiddleOf(play));
            Settle();
            EXPECT_EQ(row->CurrentCenteredElement(), wheel) << rate << " a second, after " << frames;
        }
    }
}

// A tap during the change is kept rather than lost: the button looks pressed all the while, but
// the settings open only once the change is over.
TEST_F(MenuTapsTest, a_button_stays_pressed_until_its_tap_is_carried_out) {
    const Ref<Button> settings = MainMenuManager::I->Object().Find("screens/edges/bar/bar3")->Get<Button>();
    BeginChangeTo(WindowType::MainMenuScroll);
    while (!IsSeen(settings->Object())) Run(0.05);
    RunningGame::Tap(settings->Object());
    for (; IsChanging(); Run(0.05)) {
        EXPECT_TRUE(settings->IsPressed());
        EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
    }
    // The tap is carried out in the frame after the change, so one more has to run before the
    // button is free and the settings are there.
    Run(0.05);
    EXPECT_FALSE(settings->IsPressed());
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::Setting);
}

TEST_F(MenuTapsTest, a_tap_through_the_last_half_of_the_loading_cover_is_taken) {
    const SceneObject& settings = *MainMenuManager::I->Object().Find("screens/edges/bar/bar3");
    const Ref<ILoadingCoverService> cover = Services::Get<ILoadingCoverService>();
    // Seconds since the cover began to go, and the screen that is open in the end. At 0.2 the tap
    // is lost, at 0.6 it opens the settings. This order matters, as the second case leaves the
    // settings open and both must start from the games.
    for (const auto& [seconds, screen] :
         {std::pair(0.2, WindowType::MainMenuScroll), {0.6, WindowType::Setting}}) {
        cover->ShowNow();
        cover->Hide(0);
        Run(seconds);
        RunningGame::Tap(settings);
        // Holds for both cases: even a tap that is taken isn't carried out at once, but while the
        // menu settles.
        EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll) << "nothing happens behind it";
        Settle();
        EXPECT_EQ(MenuHistory::CurrentWindow(), screen) << seconds;
    }
}
