/*
 * Walks through the screens of the main menu and checks which one is current after going forward
 * and back. The fixture builds the real menu from its template with just the services it needs, on
 * a clock that moves in steps. Go and Back ask MenuHistory for a switch and then run frames until
 * it is over, since the next request should not meet a switch under way. The tests reach the
 * history through MainMenuManager::I, which is there once the menu template has been created.
 */
#include "game/menu/MenuHistory.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/data/DataService.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/services/Services.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/texts/LocalizedUIText.h"
#include "game/ui/windows/FullscreenWindowBehavior.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

namespace {

// Takes a moment to move in.
struct SlowStore : FullscreenWindowBehavior {
    ::WindowType WindowType() const override { return ::WindowType::Store; }
    // Puts off the base call by half a second, so IsShown stays false for a while after the
    // history has asked for the window.
    void ShowWindow() override { CallLater(0.5f, &SlowStore::BeShown); }
    void BeShown() { FullscreenWindowBehavior::ShowWindow(); }
};

struct MenuHistoryTest : testing::Test {
    DataFolder folder;

    MenuHistoryTest() {
        // Has to come before the templates are created, as the errors turn up while the menu is
        // set up.
        ExpectError("Missing object: "); // the menu is alone here, without a server and what leads to it
        AddDesktopServices();
        Clock::UseSteps();
        AddAllClasses();
        Services::Add<IDataService>(Make<DataService>());
        // Takes the data service from Services, so that one must be added first. The network
        // reference is empty on purpose.
        Services::Add<LocalizationService>(
            Make<LocalizationService>(Services::Get<IDataService>(), Ref<NetworkService>()));
        Template::Load("Sounds")->Create();
        Template::Load("menu/MainMenu")->Create();
    }
    ~MenuHistoryTest() override { Services::Clear(); }

    static MenuHistory& History() { return *MainMenuManager::I->menuHistory; }
    static Ref<SceneObject> Screen(WindowType type) { return MainMenuManager::I->info->GetWindow(type); }
    static void Run(double seconds) {
        for (double time = 0; time < seconds; time += 0.05) Frames::Run(0.05);
    }
    // Until the one screen has made way for the other.
    static WindowType Settle() {
        // Gives the switch time to begin; without it the loop could find nothing under way and end
        // at once.
        Run(0.1);
        // Gives up after 50 rounds of 0.1 s, about 5 s, so that a switch that never ends fails the
        // check below and does not hang the test.
        for (int i = 0; i < 50 && History().CanNotSwitchWindow(); ++i) Run(0.1);
        EXPECT_FALSE(History().CanNotSwitchWindow());
        return MenuHistory::CurrentWindow();
    }
    static WindowType Go(WindowType type) {
        History().GoToScreen(Screen(type));
        return Settle();
    }
    static WindowType Back() {
        History().Back();
        return Settle();
    }
};

}

TEST_F(MenuHistoryTest, leads_back_the_way_the_player_came) {
    EXPECT_EQ(Go(WindowType::MainMenuScroll), WindowType::MainMenuScroll);
    EXPECT_TRUE(History().AtOfflineWindow());
    // Asking for RoomScroll leads to RoomScrollTwo, and that is also the screen to which Back
    // returns further down.
    EXPECT_EQ(Go(WindowType::RoomScroll), WindowType::RoomScrollTwo);
    EXPECT_FALSE(History().AtOfflineWindow());
    EXPECT_FALSE(Screen(WindowType::MainMenuScroll)->IsActive());
    // A missing screen must be ignored and leave no entry, or the first Back below would not reach
    // RoomScrollTwo.
    History().GoToScreen(nullptr);
    EXPECT_EQ(Go(WindowType::OfflineGameScreen), WindowType::OfflineGameScreen);
    EXPECT_EQ(Back(), WindowType::RoomScrollTwo);
    EXPECT_EQ(Back(), WindowType::MainMenuScroll);
    EXPECT_EQ(Back(), WindowType::MainMenuScroll) << "behind it there is nothing";
    EXPECT_TRUE(Screen(WindowType::MainMenuScroll)->IsActive());
}

TEST_F(MenuHistoryTest, waits_until_a_screen_that_fills_the_menu_is_there) {
    SlowStore& store = SceneObject::New("store", &MainMenuManager::I->info->Object()).Add<SlowStore>();
    Go(WindowType::MainMenuScroll);
    // Go is not used here, because it would wait for the end of the switch, and the test has to
    // look in the middle of it.
    History().GoToScreen(&store.Object());
    // The store shows itself 0.5 s late, so at 0.9 s the switch must still be going on; by 1.2 s
    // it has to be over.
    Run(0.9);
    EXPECT_TRUE(History().CanNotSwitchWindow());
    Run(0.3);
    EXPECT_TRUE(store.IsShown);
    EXPECT_FALSE(History().CanNotSwitchWindow());
    EXPECT_EQ(Back(), WindowType::MainMenuScroll);
    EXPECT_FALSE(store.IsShown);
}

// Options and Faq have different titles, while the other three tabs share the title of Options.
TEST_F(MenuHistoryTest, the_title_of_the_settings_follows_their_tab) {
    SceneObject& title = SceneObject::New("title");
    MainMenuManager::I->settingsTitle = &title;
    title.Add<Text>();
    title.Add<LocalizedUIText>();
    const auto textAt = [&](SettingsTabType tab) {
        // The text is read straight after the call, with no frame in between, so the title must
        // change at once.
        History().SetCurrentSettingsTab({tab});
        EXPECT_EQ(History().CurrentSettingsTab()->type, tab);
        return title.Get<Text>()->text;
    };
    const std::string settings = textAt(SettingsTabType::Options), questions = textAt(SettingsTabType::Faq);
    EXPECT_NE(settings, questions);
    for (const SettingsTabType tab :
         {SettingsTabType::Credits, SettingsTabType::Policies, SettingsTabType::Tos})
        EXPECT_EQ(textAt(tab), settings);
}
