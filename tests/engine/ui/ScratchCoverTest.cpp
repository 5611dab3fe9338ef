#include "engine/ui/ScratchCover.h"
#include "engine/scene/Frames.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "tests/Allocations.h"

#include <gtest/gtest.h>

namespace {

ScratchCover& NewCover(SceneObject& parent, Rect place, Ref<ScratchArea> area = nullptr) {
    SceneObject& object = SceneObject::New("cover", &parent);
    object.SetPlace({.offset = place.Center(), .size = place.size});
    object.SetActive(false);
    ScratchCover& cover = object.Add<ScratchCover>();
    cover.picture = Picture::Load("scratch-cover");
    cover.area = area;
    object.SetActive(true);
    return cover;
}

}

TEST(ScratchCover, loses_a_line_without_gaps_however_fast_it_was_drawn) {
    SceneObject& canvas = SceneObject::New("canvas");
    canvas.Add<Canvas>();
    ScratchCover& cover = NewCover(canvas, {{-520, -312}, {1040, 624}});
    cover.width = 100;
    EXPECT_EQ(cover.Scratched(), 0);

    const Rect touched = cover.Scratch({-400, -200}, {400, 200});
    EXPECT_NEAR(touched.min.x, -450, 1);
    EXPECT_NEAR(touched.Max().y, 250, 1);
    for (int i = -40; i <= 40; ++i) {
        const glm::vec2 middle = glm::vec2(10, 5) * static_cast<float>(i);
        EXPECT_EQ(cover.Scratched({middle - 20.0f, glm::vec2(40)}), 1) << i;
    }
    EXPECT_EQ(cover.Scratched({{-520, 0}, {300, 312}}), 0);
    // The line is as long as it was drawn and nearly as wide as the finger; its ends are round.
    const float line = 894.4f * 100 + 3.14f * 50 * 50;
    EXPECT_NEAR(cover.Scratched() * 1040 * 624 / line, 0.92f, 0.05f);
    EXPECT_NEAR(cover.Scratched(cover.Object().Rectangle()), cover.Scratched(), 0.0001f);

    // What has gone has gone: the same line again changes nothing, until the cover is whole again.
    const float gone = cover.Scratched();
    const Allocations allocations;
    cover.Scratch({400, 200}, {-400, -200});
    EXPECT_EQ(allocations.SinceThen(), 0);
    EXPECT_NEAR(cover.Scratched(), gone, 0.0001f);
    cover.Clear();
    EXPECT_EQ(cover.Scratched(), 0);
    EXPECT_EQ(cover.Scratch({5000, 0}, {6000, 50}).size, glm::vec2(0));
}

// A card with two covers side by side, a third one that may not be scratched, and a button over the second.
TEST(ScratchArea, leads_one_finger_over_all_covers_that_may_be_scratched) {
    SceneObject& canvas = SceneObject::New("canvas");
    const Canvas& screen = canvas.Add<Canvas>();
    SceneObject& card = SceneObject::New("card", &canvas);
    card.SetSize({900, 400});
    card.Add<Image>();
    ScratchArea& area = card.Add<ScratchArea>();
    ScratchCover& left = NewCover(card, {{-400, -100}, {300, 200}}, &area);
    ScratchCover& middle = NewCover(card, {{-100, -100}, {300, 200}}, &area);
    ScratchCover& closed = NewCover(card, {{200, -100}, {200, 200}}, &area);
    closed.isScratchable = false;
    SceneObject& info = SceneObject::New("info", &card);
    info.SetPlace({.offset = {0, 60}, .size = {96, 96}});
    info.Add<Image>();
    Button& button = info.Add<Button>();
    button.OnClick.Add(&closed, &ScratchCover::Clear);
    Frames::Run(0.02);

    const auto at = [&](float x, float y) { return screen.ToScreen(canvas.ToWorld({x, y, 0})); };
    Pointer::Move(0, at(-300, 0)); // a mouse that nobody presses
    Frames::Run(0.02);
    EXPECT_FALSE(area.IsPressed());
    closed.Scratch({0, 0}, {0, 0});
    Pointer::Press(0, at(0, 60));
    Pointer::Release(0, at(0, 60));
    Frames::Run(0.02);
    EXPECT_EQ(closed.Scratched(), 0); // the button has made it whole
    EXPECT_EQ(left.Scratched() + middle.Scratched(), 0);

    // Down beside the covers, and across all of them within a frame.
    Pointer::Press(0, at(-430, -50));
    Pointer::Move(0, at(430, -50));
    Frames::Run(0.02);
    EXPECT_TRUE(area.IsPressed());
    EXPECT_GT(left.Scratched(), 0.3f);
    EXPECT_GT(middle.Scratched(), 0.3f);
    EXPECT_EQ(closed.Scratched(), 0);
    Pointer::Release(0, at(430, -50));
    Frames::Run(0.02);
    EXPECT_FALSE(area.IsPressed());
}
