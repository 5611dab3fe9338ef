/*
 * Checks how long the starter pack and the first day's discount are offered, and what their clocks
 * show. The fixture puts a player with a pack into the menu on a clock that the tests set by hand.
 * Pass moves that clock and runs a frame of no length, in which the parts on the screen take up
 * the new time. The conditions of the offer are then broken and mended one by one while the time
 * stands still.
 */
#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/data/player/UserData.h"
#include "game/menu/MenuHistory.h"
#include "game/services/Services.h"
#include "game/store/offers/StarterBundle.h"
#include "game/store/offers/StarterPackButton.h"
#include "game/ui/DialogManager.h"
#include "tests/DataFolder.h"

#include <gtest/gtest.h>

using namespace std::chrono_literals;

namespace {

// A player with a starter pack, in the menu. The time stands still unless the test lets it pass.
struct StarterPackTest : testing::Test {
    DataFolder folder;

    StarterPackTest() {
        // Comes before the services and the scene, so that they start on the clock that the tests
        // move.
        Clock::UseSteps();
        Log::SetConsole(false);
        AddAllClasses();
        AddDesktopServices();
        Screen::SetSize({1920, 1080});
        Scenes::Load("Dialogs");
        Frames::Run(0.1);
        SceneObject& hub = SceneObject::New("hub");
        hub.Add<MainManager>().SetOn(false);
        MainManager::I->SetLostConnectionMain(false);
        MainManager::I->SetState(GameState::MainMenu);
        Data().User().SetStarterPack(1);
        MenuHistory::SwitchWindow(WindowType::MainMenuScroll);
    }
    ~StarterPackTest() override { Services::Clear(); }

    static IDataService& Data() { return *Services::Get<IDataService>(); }
    static void Pass(Clock::Ticks time) {
        Clock::SetUtc(Clock::UtcNow() + time);
        // A frame of zero seconds updates the objects without adding time of its own, so the texts
        // can be compared to the second.
        Frames::Run(0);
    }
    static std::string TimeOn(const SceneObject& object) {
        // The time lies in one of two places, depending on the layout. The object must have one of
        // them, since the second is used unchecked.
        return object.Find("time") ? object.Find("time")->Get<Text>()->text
                                   : object.Find("card/body/clock/time")->Get<Text>()->text;
    }
};

}

TEST_F(StarterPackTest, is_offered_in_the_menu_for_ten_minutes) {
    StarterPackButton& button =
        *Template::Load("menu/StarterPack")->Create(Scenes::FindObject("Dialogs")).Get<StarterPackButton>();
    const SceneObject& seen = *button.Object().Find("offer");
    // 18 s of ten minutes leave 9:42, and the text reads a second less, 09:41.
    Pass(18s);
    EXPECT_TRUE(seen.IsActive());
    EXPECT_EQ(TimeOn(seen), "09:41");

    struct Case {
        const char* what;
        // Data() and the managers are reached without the fixture's instance, so the lambdas need
        // no captures and fit into plain function pointers.
        void (*end)();
        void (*restore)();
    };
    for (const Case& c : {
             Case{"another screen", [] { MenuHistory::SwitchWindow(WindowType::Store); },
                  [] { MenuHistory::SwitchWindow(WindowType::MainMenuScroll); }},
             Case{"no connection", [] { MainManager::I->SetLostConnectionMain(true); },
                  [] { MainManager::I->SetLostConnectionMain(false); }},
             Case{"no pack", [] { Data().User().SetStarterPack(0); },
                  [] { Data().User().SetStarterPack(1); }},
             Case{"the first launch", [] { Data().Promotions().IsFirstLaunch = true; },
                  [] { Data().Promotions().IsFirstLaunch = false; }},
         }) {
        // Each condition alone hides the offer within one frame, and mending it brings the offer
        // back, so every case starts from a visible one.
        c.end();
        Frames::Run(0);
        EXPECT_FALSE(seen.IsActive()) << c.what;
        c.restore();
        Frames::Run(0);
        EXPECT_TRUE(seen.IsActive()) << c.what;
    }

    // No dialog from the cases above may stay open when the pack's own is asked for.
    DialogManager::Instance->CloseAllOpenDialogs();
    button.OpenStarterPack();
    Frames::Run(0);
    const SceneObject& dialog = Scenes::Find<StarterBundle>()->Object();
    // Only frames of no length ran since the first check, so the dialog must show the same time as
    // the button.
    EXPECT_EQ(TimeOn(dialog), "09:41");
    // 9:59 of the ten minutes are gone now. The second that is left already reads 00:00.
    Pass(9min + 41s);
    EXPECT_EQ(TimeOn(dialog), "00:00");
    // Past the end the text stays at zero instead of counting below it, and the offer in the menu
    // is gone.
    Pass(1min);
    EXPECT_EQ(TimeOn(dialog), "00:00");
    EXPECT_FALSE(seen.IsActive());
}

TEST_F(StarterPackTest, a_discount_lasts_for_the_first_day) {
    SceneObject& banner = Template::Load("shelf/DiscountOffer")->Create(Scenes::FindObject("Dialogs"));
    const SceneObject& clock = *banner.Find("time");
    // One second into the day leaves 23:59:59, shown as 23 : 59 : 58. The 3 h 4 min that follow
    // bring it to 20 : 55 : 58.
    Clock::SetUtc(Data().Promotions().FirstLaunchDate() + 1s);
    Frames::Run(0);
    EXPECT_EQ(TimeOn(banner), "23 : 59 : 58");
    Pass(3h + 4min);
    EXPECT_EQ(TimeOn(banner), "20 : 55 : 58");
    EXPECT_TRUE(clock.IsActive());
    // That makes 24 h 4 min 1 s since the first launch, so the day is over and the clock is
    // hidden.
    Pass(21h);
    EXPECT_FALSE(clock.IsActive());
}
