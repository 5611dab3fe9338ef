/*
 * Checks which object a finger reaches when pictures, canvases and an object of the world lie over
 * one another. The fixture sets up the camera and a hit box that shows wherever no picture is in
 * the way, and the tests lay canvases over it. The first test changes the scene row by row and
 * asks for the name found at a point; the changes pile up, so the order of its rows matters. The
 * second sends presses and counts clicks, to find how far a small button reaches beyond its edges.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/HitBox.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Frames.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ClipArea.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Image.h"

#include <gtest/gtest.h>

namespace {

// A tile on the table fills the screen. Over it lie two canvases with pictures.
struct PointerOrderTest : testing::Test {
    PointerOrderTest() {
        Screen::SetSize({1920, 1080});
        SceneObject& eye = SceneObject::New("camera");
        eye.SetPosition({0, 0, -5});
        eye.Add<Camera>();
        SceneObject::New("tile").Add<HitBox>().size = {50, 50, 1};
    }

    static SceneObject& NewCanvas(int order) {
        SceneObject& object = SceneObject::New("canvas");
        object.Add<Canvas>().order = order;
        return object;
    }
    static SceneObject& NewPicture(const char* name, SceneObject& parent, glm::vec2 offset, glm::vec2 size) {
        SceneObject& object = SceneObject::New(name, &parent);
        object.SetPlace({.offset = offset, .size = size});
        object.Add<Image>();
        return object;
    }
    // Counted from the middle of the screen.
    static std::string At(float x, float y) {
        // A frame runs first, so that what a test has just changed is in place before the point is
        // looked up.
        Frames::Run(0.02);
        const Ref<SceneObject> object = Pointer::ObjectAt({960 + x, 540 + y});
        return object ? object->name : "";
    }
};

}

TEST_F(PointerOrderTest, what_lies_in_front_is_reached_first) {
    SceneObject& front = NewCanvas(2);
    SceneObject& back = NewCanvas(1);
    SceneObject& below = NewPicture("below", back, {0, 0}, {800, 400});
    SceneObject& card = NewPicture("card", front, {0, 0}, {400, 200});
    SceneObject& label = NewPicture("label", card, {0, 0}, {100, 50});
    SceneObject& later = NewPicture("later", front, {150, 0}, {100, 100});

    struct Case {
        const char* what;
        std::function<void()> change;
        float x;
        const char* expected;
    };
    // Along y = 0 card spans -200 to 200, label -50 to 50, later 100 to 200 and below -400 to 400.
    // So 300 meets below alone, and 700 lies outside all four.
    const Case cases[] = {
        {"the world, where no picture is", [] {}, 700, "tile"},
        {"a canvas of a lower order", [] {}, 300, "below"},
        {"a canvas of a higher order", [] {}, -150, "card"},
        {"a child lies in front of its parent", [] {}, 0, "label"},
        {"a later sibling in front of an earlier one", [] {}, 150, "later"},
        {"unless their order changes", [&] { later.SetIndex(0); }, 150, "card"},
        {"a picture that fingers pass", [&] { label.Get<Image>()->stopsPointers = false; }, 0, "card"},
        {"a group that fingers pass", [&] { card.Add<GroupOpacity>().stopsPointers = false; }, -150, "below"},
        {"what is clipped away",
         [&] {
             // wide spans -800 to 800 but is cut to the -400 to 400 of its parent. At 500 the
             // finger falls through to the tile; at -300 it meets wide, as card ends at -200.
             below.Add<ClipArea>(), NewPicture("wide", below, {0, 0}, {1600, 100});
         },
         500, "tile"},
        {"but not what is left of it", [] {}, -300, "wide"},
        {"what is switched off", [&] { back.SetActive(false); }, -300, "tile"},
    };
    for (const Case& each : cases) {
        each.change();
        EXPECT_EQ(At(each.x, 0), each.expected) << each.what;
    }
}

TEST_F(PointerOrderTest, a_small_button_is_touched_beside_it_too) {
    SceneObject& canvas = NewCanvas(0);
    SceneObject& card = NewPicture("card", canvas, {0, 0}, {600, 400});
    int clicks[2] = {0, 0};
    struct Counter : Component {
        int* count;
        void Add() { ++*count; }
    };
    for (const int i : {0, 1}) {
        SceneObject& object = NewPicture("button", card, {60 * i, 0}, {50, 50});
        Counter& counter = object.Add<Counter>();
        // Set before the first press, since Add() writes through it.
        counter.count = &clicks[i];
        object.Add<Button>().OnClick.Add(&counter, &Counter::Add);
    }
    // A point 20 outside the edge still clicks, as at y = 45; 30 outside, at y = 55, does not, nor
    // does x = 110, 25 beyond the right button. In the gap the nearer one wins: 27 is 2 from the
    // left and 8 from the right.
    struct Case {
        float x, y;
        int first, second;
    };
    // The left one spans -25 to 25, the right one 35 to 85.
    for (const Case& each : {Case{0, 0, 1, 0}, Case{0, 45, 1, 0}, Case{-45, -45, 1, 0}, Case{27, 0, 1, 0},
                             Case{33, 0, 0, 1}, Case{24, 0, 1, 0}, Case{0, 55, 0, 0}, Case{110, 0, 0, 0}}) {
        clicks[0] = clicks[1] = 0;
        const glm::vec2 point(960 + each.x, 540 + each.y);
        Pointer::Press(0, point);
        Pointer::Release(0, point);
        Frames::Run(0.02);
        EXPECT_EQ(clicks[0], each.first) << each.x << " " << each.y;
        EXPECT_EQ(clicks[1], each.second) << each.x << " " << each.y;
        Frames::Run(1); // no double tap
    }
    // A dialog in front of the button covers what is beside it too.
    NewPicture("dialog", canvas, {0, 0}, {300, 300});
    clicks[0] = 0;
    // The point is 45 from the middle, where the left button was clicked above; the dialog reaches
    // to 150.
    Pointer::Press(0, {960, 585});
    Pointer::Release(0, {960, 585});
    Frames::Run(0.02);
    EXPECT_EQ(clicks[0], 0);
}
