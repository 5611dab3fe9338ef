/*
 * Drives buttons, toggles and a slider by calling their pointer methods directly, with no canvas
 * in between. The outcome is read either from the control itself or from a listener component that
 * is bound to its event. Time passes only where a test runs a frame.
 */
#include "engine/scene/Frames.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"

#include <gtest/gtest.h>

namespace {

struct Listener : Component {
    int clicks = 0;
    // Keeps order and repeats: a call too many shows up as well as a wrong tab.
    std::string heard;

    void Click() { ++clicks; }
    void HearTab(int tab) { heard += std::to_string(tab) + " "; }
};

}

TEST(Button, reacts_unless_it_or_a_group_around_it_is_off) {
    SceneObject& panel = SceneObject::New("panel");
    GroupOpacity& group = panel.Add<GroupOpacity>();
    Button& button = SceneObject::New("button", &panel).Add<Button>();
    Listener& listener = panel.Add<Listener>();
    button.OnClick.Add(&listener, &Listener::Click);
    // Sends a whole tap and returns only its own clicks, since the exchange sets the counter back
    // to 0 for the next one. In between, a button that does not react must not count as pressed
    // either.
    const auto tap = [&] {
        button.PointerDown({});
        EXPECT_EQ(button.IsPressed(), button.Reacts());
        button.PointerUp({});
        button.PointerClick({});
        return std::exchange(listener.clicks, 0);
    };
    EXPECT_EQ(tap(), 1);
    group.isInteractive = false;
    EXPECT_EQ(tap(), 0);
    group.isInteractive = true;
    button.isInteractable = false;
    EXPECT_EQ(tap(), 0);
}

TEST(Button, counts_hasty_taps_once_only_if_asked) {
    Button& button = SceneObject::New("button").Add<Button>();
    Listener& listener = button.Object().Add<Listener>();
    button.OnClick.Add(&listener, &Listener::Click);
    button.Click();
    button.Click();
    EXPECT_EQ(listener.clicks, 2);
    button.pause = 0.5f;
    button.Click();
    button.Click();
    // Of these two clicks one falls into the pause of the other, so 2 becomes 3; after 0.6
    // seconds, longer than the 0.5 of the pause, the next one counts again.
    EXPECT_EQ(listener.clicks, 3);
    Frames::Run(0.6);
    button.Click();
    EXPECT_EQ(listener.clicks, 4);
}

TEST(Button, is_up_while_the_finger_is_beside_it) {
    Button& button = SceneObject::New("button").Add<Button>();
    button.PointerEnter({});
    button.PointerDown({});
    EXPECT_TRUE(button.IsPressed());
    button.PointerExit({});
    EXPECT_FALSE(button.IsPressed());
    // No second PointerDown: the press outlasts the way out and back.
    button.PointerEnter({});
    EXPECT_TRUE(button.IsPressed());
}

TEST(ToggleGroup, has_one_that_is_on) {
    ToggleGroup& group = SceneObject::New("tabs").Add<ToggleGroup>();
    Listener& listener = group.Object().Add<Listener>();
    group.OnChanged.Add(&listener, &Listener::HearTab);
    Toggle* tabs[3];
    for (Toggle*& tab : tabs) tab = &SceneObject::New("tab", &group.Object()).Add<Toggle>();
    tabs[1]->PointerClick({});
    tabs[2]->PointerClick({});
    tabs[2]->PointerClick({}); // stays on
    group.SetValue(0);
    EXPECT_EQ(listener.heard, "1 2 0 ");
    EXPECT_FALSE(tabs[2]->Value());
    group.mayBeEmpty = true;
    tabs[0]->PointerClick({});
    EXPECT_EQ(group.Value(), -1);
    // The value is a place among the tabs that are left, so without the middle one the last tab
    // answers to 1 instead of 2.
    tabs[1]->Object().DestroyNow();
    tabs[2]->SetValue(true);
    EXPECT_EQ(group.Value(), 1);
}

TEST(Slider, goes_to_the_finger_in_steps_and_stops_at_its_ends) {
    Slider& slider = SceneObject::New("slider").Add<Slider>();
    slider.Object().SetPlace({.size = {220, 40}});
    slider.knob = &SceneObject::New("knob", &slider.Object());
    slider.knob->SetPlace({.size = {20, 20}});
    slider.minimum = 10;
    slider.maximum = 20;
    slider.step = 5;
    struct Case {
        float finger, expected;
    };
    // The knob's middle has 220 - 20 = 200 to travel, from -100 to 100. A finger at -55 gives 10 +
    // 45 / 200 * 10 = 12.25, which is nearer to 10; at -45 it is 12.75, which is nearer to 15.
    for (const Case& each :
         {Case{-500, 10}, Case{-55, 10}, Case{-45, 15}, Case{45, 15}, Case{99, 20}, Case{500, 20}}) {
        slider.Drag({.position = {each.finger, 0}});
        EXPECT_EQ(slider.Value(), each.expected) << each.finger;
    }
    EXPECT_EQ(slider.knob->Position().x, 110); // its right edge is at the track's end, as its pivot
}
