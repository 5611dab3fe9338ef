/*
 * Runs parts of the game's windows on a small canvas, frame by frame, and looks at what they have
 * moved, sized or switched. Create puts a piece of XML on a new canvas, Run lets a given time
 * pass, and the test then reads scales, offsets, texts or states. Services and screen size come
 * from the fixture, and a test that wants another screen sets it before Create.
 */
#include "engine/draw/Screen.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutPart.h"
#include "engine/ui/Text.h"
#include "engine/ui/Window.h"
#include "game/core/AllClasses.h"
#include "game/data/DataService.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/player/PlayerData.h"
#include "game/menu/ScreenSwitcherMainMenu.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/services/Services.h"
#include "game/shelf/ui/windows/RectTransformExtension.h"
#include "game/ui/windows/VerticalSnapScroll.h"
#include "tests/DataFolder.h"
#include "tests/engine/scene/Probe.h"

#include <gtest/gtest.h>

namespace {

struct WindowParts : testing::Test {
    DataFolder folder;
    IDataService& data = Services::Add<IDataService>(Make<DataService>());
    SettingsDataMock& settings = Services::Add<SettingsDataMock>(Make<SettingsDataMock>());
    NetworkService& network = Services::Add<NetworkService>(Make<NetworkService>(&data, &settings));

    WindowParts() {
        Clock::UseSteps();
        AddAllClasses();
        Screen::SetSize({1920, 1080});
    }
    ~WindowParts() override { Services::Clear(); }

    // Gives back the first child of the canvas, so the XML should have one object at the top.
    // Templates are forgotten before the load because every call writes to the same Part.xml. The
    // frame of zero length lets the new objects start without moving any animation on.
    static SceneObject& Create(const std::string& xml) {
        WriteAsset("views/Part.xml",
                   "<object name=\"canvas\" anchors=\"stretch\"><Canvas/>" + xml + "</object>");
        Template::ForgetAll();
        SceneObject& canvas = Template::Load("Part")->Create();
        RunFrames(1, 0);
        return *canvas.Children().front();
    }
    // Rounds to whole frames of 0.02 s: 0.32 gives 16. Without the 0.5 a quotient a hair below 16
    // would be cut to 15.
    static void Run(double seconds) { RunFrames(static_cast<int>(seconds / 0.02 + 0.5), 0.02); }
};

}

TEST_F(WindowParts, a_window_that_pops_up_is_there_when_it_has_settled) {
    const Ref<Window> window = Create(R"(<object name="offer"><Window/><OpenUpsellAnimation/>
        <CloseUpsellAnimation/></object>)")
                                   .Get<Window>();
    window->Create({});
    // Is done only when the animation has ended: the scale starts at 0, is past 1.05 after 0.32 s
    // and rests at 1 by 0.52 s.
    const AsyncResult<> shown = window->Show();
    EXPECT_EQ(window->Object().Scale().x, 0);
    Run(0.32);
    EXPECT_GT(window->Object().Scale().x, 1.05f);
    EXPECT_TRUE(shown.IsPending());
    Run(0.2);
    EXPECT_TRUE(shown.IsDone());
    EXPECT_EQ(window->Object().Scale().x, 1);
    window->Close();
    Run(0.46);
    // The window outlives Close by its closing animation: still there after 0.46 s, gone by 0.56
    // s.
    EXPECT_TRUE(window);
    Run(0.1);
    EXPECT_FALSE(window);
}

TEST_F(WindowParts, earned_experience_flies_to_where_the_menu_shows_it_or_goes_at_once) {
    const PW1916_XpEarnedCondition earned(data.Player());
    data.RemoteConfig().LevelUnlockThemesFlow = "b";
    data.Player().SetLevel(2);
    data.Player().SetXpAmount(300);
    // Has to come before the new amount, as it marks 300 as the point from which the 80 earned
    // here are counted.
    earned.SetXpBefore();
    data.Player().SetXpAmount(380);
    // Without an XpView there is nowhere to fly to, and the window goes within 0.06 s of Close.
    // With one, it stays for the flight.
    for (const std::string view : {"", R"(<XpView slider="#xp" txtXpAmount="#xp"/>)"}) {
        SceneObject& menu = Create(
            R"(<object name="menu"><object name="xp" x="700" y="400"><Text/><ProgressBar fill="#fill"/>)" +
            view + R"(<object name="fill"/></object>
            <object name="earned"><Window/><Image/><CloseEarnedXpAnimation background="#earned" target="#amount"/>
            <object name="amount"><Text/></object></object></object>)");
        const SceneObject& xp = *menu.Find("xp");
        const Ref<Window> window = menu.Find("earned")->Get<Window>();
        const Ref<SceneObject> amount = menu.Find("earned/amount");
        window->Create({});
        window->Show();
        window->Close();
        Run(0.06);
        EXPECT_EQ(bool(window), !view.empty());
        if (view.empty()) continue;
        // The text counts within the level: 300 in all shows as 100 and 380 as 180, so 200 lie
        // behind level 2. The old amount is still there when the flight begins.
        EXPECT_EQ(xp.Get<Text>()->text, "100 / 350");
        Run(0.88);
        EXPECT_LT(glm::distance(amount->WorldPosition(), xp.WorldPosition()), 60);
        Run(1.2);
        EXPECT_EQ(xp.Get<Text>()->text, "180 / 350");
        EXPECT_FALSE(window);
    }
}

TEST_F(WindowParts, each_drag_turns_a_page_and_one_that_moves_nothing_goes_the_way_of_the_last) {
    const Ref<VerticalSnapScroll> strip = Create(R"(<object name="strip" size="600 300">
        <VerticalSnapScroll container="#pages" scrollObjects="#a #b #c"/>
        <object name="pages" size="1800 300"><object name="a" size="600 300"/><object name="b" size="600 300"/>
        <object name="c" size="600 300"/></object></object>)")
                                              .Get<VerticalSnapScroll>();
    const Ref<SceneObject> pages = strip->Object().Find("pages");
    // Plays a whole drag through the handlers and waits until the strip has snapped. Pages are 600
    // wide, so offsets 0, -600 and -1200 are the first, second and third.
    const auto drag = [&](std::initializer_list<float> positions) {
        strip->OnBeginDragHandler();
        for (const float x : positions) strip->OnValueChanged({x, 0});
        strip->OnEndDragHandler();
        Run(0.4);
        return pages->Offset().x;
    };
    EXPECT_EQ(drag({}), 0);
    EXPECT_EQ(drag({0.1f, 0.2f}), -600);
    // Nothing moved, so the last direction holds and the strip goes on from -600 to -1200. At the
    // very start there was no last direction, and it stayed at 0.
    EXPECT_EQ(drag({}), -1200);
    EXPECT_EQ(drag({0.5f}), -1200) << "there is no fourth page";
    // 0.3 lies below the 0.5 of the drag before, which turns back by one page.
    EXPECT_EQ(drag({0.3f}), -600);
}

TEST_F(WindowParts, screens_of_any_shape_get_their_margins) {
    struct Case {
        glm::ivec2 screen;
        float panelWidth;
        float space;
    };
    // Widths are in units of the canvas, not pixels: 1440 by 1080 still gives a panel of 1920. Of
    // the 2400 on the widest screen, 200 go to margins. Only the narrowest shape gets the larger
    // space; the others keep the 10 of the LayoutPart.
    for (const Case& c : {Case{{1440, 1080}, 1920, 90}, Case{{1920, 1080}, 1920, 10},
                          Case{{2160, 1080}, 2160, 10}, Case{{2400, 1080}, 2200, 10}}) {
        Screen::SetSize(c.screen);
        SceneObject& page =
            Create(R"(<object name="page" anchors="stretch"><MovingPanelBehavior panelRect="#panel"/>
            <VerticalSpaces firstCoupleSpaceSquare="#space" secondCoupleSpaceSquare="#space" firstSpaceValue="80"
                            secondSpaceValue="90"/>
            <object name="panel" anchors="stretch"/><object name="space"><LayoutPart preferred="-1 10"/></object>
            </object>)");
        EXPECT_EQ(page.Find("panel")->Size().x, c.panelWidth);
        EXPECT_EQ(page.Find("space")->Get<LayoutPart>()->preferred.y, c.space);
    }
}

TEST_F(WindowParts, an_object_is_found_on_the_screen_from_its_upper_left_corner) {
    // Half of 1920 by 1080, so a unit of the canvas is half a pixel: left 100 becomes 50, top 40
    // becomes 20, and 300 by 200 becomes 150 by 100.
    Screen::SetSize({960, 540});
    const SceneObject& object = Create(R"(<object name="seat" left="100" top="40" size="300 200"/>)");
    const Rect rect = RectTransformExtension::GetScreenRect(object, *Canvas::Of(object));
    EXPECT_EQ(rect.min, glm::vec2(50, 20));
    EXPECT_EQ(rect.size, glm::vec2(150, 100));
}

TEST_F(WindowParts, the_button_in_the_corner_is_there_where_it_leads_back) {
    // Chosen before the button exists, and the animator is still in Normal afterwards; the
    // switches that follow put it in HideButton and ShowButton.
    ScreenSwitcherMainMenu::SwitchWindow(WindowType::RoomScroll);
    const Ref<Animator> animator = Create(R"(<object name="back"><Button/><BackButton animator="#back"/>
        <Animator><state name="Normal"/><state name="ShowButton"/><state name="HideButton"/></Animator>
        </object>)")
                                       .Get<Animator>();
    Run(0.1);
    EXPECT_EQ(animator->State(), "Normal");
    ScreenSwitcherMainMenu::SwitchWindow(WindowType::MainMenuScroll);
    Run(0.1);
    EXPECT_EQ(animator->State(), "HideButton");
    ScreenSwitcherMainMenu::SwitchWindow(WindowType::OfflineGameScreen);
    Run(0.1);
    EXPECT_EQ(animator->State(), "ShowButton");
}
