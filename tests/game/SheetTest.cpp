/*
 * Puts the parts of the interface under a simulated finger and checks what they make of it. Each
 * test opens a view below the canvas of the fixture, looks its parts up by path, and taps or drags
 * at their middles while frames run in between. Most checks read the state of the part itself;
 * others listen to its events, or count the memory that frames ask for.
 */
#include "engine/draw/Screen.h"
#include "engine/input/Keys.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"
#include "game/core/AllClasses.h"
#include "game/shelf/ui/theme/DownloadSpinner.h"
#include "game/shelf/ui/theme/RefreshContent.h"
#include "game/ui/theme/ToggleSlider.h"
#include "tests/Allocations.h"

#include <gtest/gtest.h>

namespace {

// The parts of the interface as templates put them together, under a player's fingers.
struct SheetTest : testing::Test {
    Ref<SceneObject> canvas;

    SheetTest() {
        // The classes come first, as the templates opened later are built from them.
        AddAllClasses();
        Screen::SetSize({1920, 1080});
        canvas = &SceneObject::New("canvas");
        canvas->Add<Canvas>();
    }

    void Open(const char* view) {
        Template::Load(view)->Create(canvas);
        // A few frames pass before a test asks for places or taps anything.
        Run(3);
    }
    static void Run(int frames) {
        // Frames of 0.02 seconds, so Run(50) is one second.
        for (int i = 0; i < frames; ++i) Frames::Run(0.02);
    }
    template<class T>
    Ref<T> Find(const char* path) {
        // Looks only in the first view opened, so a test should open one.
        return canvas->Children()[0]->Find(path)->Get<T>();
    }

    static glm::vec2 MiddleOf(SceneObject& object) {
        return glm::vec2(object.ToWorld(glm::vec3(object.Rectangle().Center(), 0)));
    }
    static void Tap(SceneObject& object) {
        Pointer::Press(0, MiddleOf(object));
        Run(3);
        // The middle is asked for again, as the object may have moved since the press.
        Pointer::Release(0, MiddleOf(object));
        Run(3);
    }
    static void Drag(SceneObject& object, glm::vec2 way) {
        // Taken once, as a knob or a list moves along with the finger.
        const glm::vec2 from = MiddleOf(object);
        Pointer::Press(0, from);
        for (int i = 1; i <= 5; ++i) {
            // A way of 100 goes in steps of 20, one for each frame.
            Pointer::Move(0, from + way * (static_cast<float>(i) / 5));
            Run(1);
        }
        Run(20); // so that it does not run on
        Pointer::Release(0, from + way);
        Run(1);
    }
};

}

TEST_F(SheetTest, tabs_switches_and_fields_work) {
    Open("sheet/Basics");
    const Ref<ToggleGroup> tabs = Find<ToggleGroup>("plate/tabs");
    EXPECT_EQ(tabs->Value(), 0);
    Tap(*tabs->Object().Find("country"));
    EXPECT_EQ(tabs->Value(), 2);

    const Ref<Toggle> sound = Find<Toggle>("plate/off");
    Tap(sound->Object());
    EXPECT_TRUE(sound->Value());

    const Ref<TextField> name = Find<TextField>("plate/name");
    Tap(name->Object());
    Keys::Type(" R.");
    Run(1);
    // The field held a name already, and what is typed is added at its end.
    EXPECT_EQ(name->Value(), "Tomás R.");
}

TEST_F(SheetTest, switches_tell_only_of_what_the_player_does) {
    struct Listener : Host {
        std::string heard;
        void Hear(bool isOn) { heard += isOn ? "on " : "off "; }
    } listener;
    Open("sheet/Basics");
    const Ref<ToggleSlider> music = Find<ToggleSlider>("plate/off");
    // Added before SetValue, so the empty text below shows that setting a value from code is not
    // told.
    music->OnToggleChange.Add(&listener, &Listener::Hear);
    music->SetValue(true); // as the settings stand
    EXPECT_TRUE(music->IsOn());
    EXPECT_EQ(listener.heard, "");

    SceneObject& knob = *music->Object().Find("knob");
    Run(20);
    Drag(knob, {0, 100}); // scrolls the page
    Drag(knob, {-80, 0});
    Run(20);
    Drag(knob, {80, 0});
    Tap(music->Object());
    // One word for each change: left is off, right is on, the tap is off again. The drag upwards
    // left no word.
    EXPECT_EQ(listener.heard, "off on off ");
    EXPECT_FALSE(music->IsOn());
}

TEST_F(SheetTest, a_list_pulled_down_beyond_its_top_is_fetched_anew) {
    struct Friends : Component {
        int fetched = 0;
        void Fetch() { ++fetched; }
    };
    Open("sheet/More");
    const Ref<ScrollArea> list = Find<ScrollArea>("shop/body/friends");
    SceneObject& object = list->Object();
    auto& friends = object.Add<Friends>();
    SceneObject& sign = SceneObject::New("sign", &object);
    // Hidden from the start, so that seeing it active later is the work of the refresh.
    sign.SetActive(false);
    sign.Add<Image>();
    auto& spinner = sign.Add<DownloadSpinner>();
    spinner.spinColors = {Color::Named("brass"), Color::Named("sand")};
    spinner.arrow = &sign;
    auto& refresh = object.Add<RefreshContent>();
    refresh.downloader = &sign;
    refresh.refreshEvent.calls = {{&friends, ActionMethod("Fetch", &Friends::Fetch)}};
    // The chain under test: the list tells RefreshContent of its scrolling, and that calls Fetch
    // through refreshEvent.
    list->changed.calls = {{&refresh, ActionMethod("OnScrollUpdated", &RefreshContent::OnScrollUpdated)}};

    const auto pull = [&] {
        // Negative y pulls down. The second of frames after it lets the list come to rest before
        // the next pull.
        Drag(*list->content->Find("b"), {0, -100});
        Run(50);
    };
    pull();
    EXPECT_EQ(friends.fetched, 0) << "the list has just been opened";
    pull();
    EXPECT_GT(friends.fetched, 0);
    EXPECT_TRUE(sign.IsActive());
    // Five seconds, after which the sign has to be gone by itself.
    Run(250);
    EXPECT_FALSE(sign.IsActive());
}

TEST_F(SheetTest, lists_sliders_and_choices_work) {
    Open("sheet/More");
    const Ref<Slider> volume = Find<Slider>("shop/body/volume");
    // Far more than the slider is long, so the value has to stop at 1.
    Drag(*volume->knob, {1000, 0});
    EXPECT_EQ(volume->Value(), 1);

    const Ref<ScrollArea> friends = Find<ScrollArea>("shop/body/friends");
    Drag(*friends->content->Find("b"), {0, 100});
    // The list follows only once the finger has passed the threshold, so that part of the way is
    // missing from its offset.
    EXPECT_NEAR(friends->content->Offset().y, 100 - Pointer::DragThreshold(), 1);

    const Ref<DropDown> language = Find<DropDown>("shop/body/language");
    Tap(language->Object());
    ASSERT_TRUE(language->IsOpen());
    // The choices are the children of the row's parent, and the fourth of them is tapped by its
    // text.
    Tap(language->row->Parent()->Children()[3]->GetDown<Text>()->Object());
    EXPECT_FALSE(language->IsOpen());
    EXPECT_EQ(language->label->text, "Español");
    Tap(language->Object());
    Tap(volume->Object()); // a press elsewhere closes it
    EXPECT_FALSE(language->IsOpen());
}

TEST_F(SheetTest, a_screen_at_rest_asks_for_no_memory) {
    Open("Sheet");
    // What is made once, when the view first appears, is let pass. The counting starts after it,
    // and then a single request in 30 frames fails.
    Run(30);
    const Allocations allocations;
    Run(30);
    EXPECT_EQ(allocations.SinceThen(), 0);
}
