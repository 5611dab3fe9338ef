/*
 * Draws small interfaces and checks the pixels, the number of draw calls, the object under a
 * finger and the memory asked for. Most tests use Stamp, which sets up a hidden screen, a canvas
 * and a camera so that places in the scene can be compared with pixels directly. They build parts,
 * run a frame and then look at single points. The others need no pictures and work on canvases or
 * a GraphicBatch of their own.
 */
#include "engine/ui/Canvas.h"
#include "engine/App.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Frames.h"
#include "engine/ui/ClipArea.h"
#include "engine/ui/GraphicBatch.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Image.h"
#include "engine/ui/InterfaceClasses.h"
#include "engine/ui/Panel.h"
#include "engine/ui/SafeAreaFit.h"
#include "engine/ui/Text.h"
#include "tests/Allocations.h"

#include <gtest/gtest.h>

namespace {

constexpr Color red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1}, black{0, 0, 0};

// A screen as small as a stamp, where a unit of the interface is a pixel.
class Stamp : public testing::Test {
protected:
    Stamp() {
        AddInterfaceClasses();
        App::Start({.size = {200, 100}, .isHidden = true});
        // In the world mode set below, neither size nor scale comes from the screen, so both are
        // given by hand.
        canvas = &SceneObject::New("canvas").Add<Canvas>();
        canvas->mode = Canvas::Mode::World; // keeps its size
        canvas->Object().SetPlace({.size = {200, 100}});
        canvas->Object().SetScale(1);
        Camera& camera = SceneObject::New("camera").Add<Camera>();
        camera.Object().SetPosition({0, 0, -10});
        // The camera shows 100 units over a height of 100 pixels, which makes a unit a pixel. The
        // canvas lies around the origin, in the middle of the view.
        camera.flatHeight = 100;
    }

    // Counted from the screen's lower left.
    SceneObject& New(glm::vec2 corner, glm::vec2 size, Ref<SceneObject> parent = nullptr) {
        SceneObject& object = SceneObject::New("part", parent ? parent : Ref<SceneObject>(&canvas->Object()));
        // Anchors and pivot all lie at the lower left, so the offset is simply the distance
        // between the corners of parent and part.
        object.SetPlace(
            {.anchorMin = {0, 0}, .anchorMax = {0, 0}, .pivot = {0, 0}, .offset = corner, .size = size});
        return object;
    }
    Image& NewImage(glm::vec2 corner, glm::vec2 size, Color color, Ref<SceneObject> parent = nullptr) {
        Image& image = New(corner, size, parent).Add<Image>();
        image.color = color;
        return image;
    }

    static Color At(int x, int y) {
        const Bitmap picture = App::TakePicture();
        // Rows of a picture are counted from the top: y = 0 is row 99.
        const std::uint8_t* pixel = picture.At(x, 99 - y);
        return {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f};
    }
    static std::string Near(Color color) {
        // Rounds to tenths, for blended colors whose last bits may differ: 0.89 becomes "9".
        const auto round = [](float part) { return std::to_string(std::lround(part * 10)); };
        return round(color.r) + " " + round(color.g) + " " + round(color.b);
    }

    Ref<Canvas> canvas;
};

// Counts how often it is painted.
struct Sign : Graphic {
    int number = 0;
    // Differs from the first number, so a new sign counts as outdated until it is painted.
    int painted = -1;
    int paintings = 0;

    bool IsOutdated() override { return number != painted; }
    void Paint(Brush&) override {
        painted = number;
        ++paintings;
    }
};

}

TEST(Canvas, fits_every_screen) {
    struct Case {
        glm::ivec2 screen;
        glm::vec2 units;
    };
    // A canvas has at least 1920 by 1080 units, and the tighter side sets the scale. For 3120 by
    // 1440 the ratios are 1.625 and 1.333, so the height decides and 3120 / 1.333 gives 2340
    // units. For 1024 by 768 the width decides, with 1440 units of height.
    constexpr Case cases[] = {
        {{1920, 1080}, {1920, 1080}}, {{1280, 720}, {1920, 1080}}, {{2400, 1080}, {2400, 1080}},
        {{3120, 1440}, {2340, 1080}}, {{1024, 768}, {1920, 1440}}, {{2048, 1536}, {1920, 1440}},
    };
    Canvas& overlay = SceneObject::New("overlay").Add<Canvas>();
    Camera& camera = SceneObject::New("camera").Add<Camera>();
    camera.Object().SetPosition({0, 0, -10});
    Canvas& menu = SceneObject::New("menu").Add<Canvas>();
    menu.mode = Canvas::Mode::Camera;
    for (const Case& expected : cases) {
        // The same two canvases are used for all screens, so they must fit themselves anew after
        // each change of size.
        Screen::SetSize(expected.screen);
        Frames::Run(0);
        for (const Canvas* canvas : {&overlay, &menu}) {
            const SceneObject& object = canvas->Object();
            EXPECT_NEAR(object.Size().x, expected.units.x, 0.01f) << expected.screen.x;
            EXPECT_NEAR(object.Size().y, expected.units.y, 0.01f) << expected.screen.x;
            // The upper right corner of the canvas must land on that of the screen.
            const glm::vec2 corner = canvas->ToScreen(object.ToWorld({object.Rectangle().Max(), 0}));
            EXPECT_NEAR(corner.x, expected.screen.x, 0.1f);
            EXPECT_NEAR(corner.y, expected.screen.y, 0.1f);
            // There and back again: the two conversions must undo each other.
            const glm::vec2 there = canvas->ToScreen(canvas->FromScreen({100, 200}));
            EXPECT_NEAR(there.x, 100, 0.1f);
            EXPECT_NEAR(there.y, 200, 0.1f);
        }
        EXPECT_EQ(menu.Object().WorldPosition(), glm::vec3(0)) << "Some screens compare heights with 0.";
    }
}

TEST(Canvas, keeps_clear_of_notches) {
    const Canvas& canvas = SceneObject::New("canvas").Add<Canvas>();
    SceneObject& safe = SceneObject::New("safe", &canvas.Object());
    safe.Add<SafeAreaFit>().bottom = false;
    Screen::SetSize({2400, 1080});
    Screen::SetSafeArea({{100, 30}, {2250, 1040}});
    Frames::Run(0);
    // On this screen a unit is a pixel. The safe area reaches from 100 to 2350 and from 30 to
    // 1070, but the bottom is switched off and stays at 0.
    EXPECT_EQ(safe.WorldRectangle().min, glm::vec2(100, 0));
    EXPECT_EQ(safe.WorldRectangle().Max(), glm::vec2(2350, 1070));
}

TEST_F(Stamp, shows_later_children_in_front) {
    Image& back = NewImage({10, 10}, {50, 50}, red);
    NewImage({30, 30}, {50, 50}, green);
    Image& inside = NewImage({0, 0}, {10, 10}, blue, &back.Object());
    App::RunFrame(0);
    EXPECT_EQ(At(25, 25), red);
    // Both images cover this point, and the later one wins.
    EXPECT_EQ(At(40, 40), green);
    EXPECT_EQ(At(15, 15), blue);
    EXPECT_EQ(At(5, 5), black);
    // Three plain images share one call, although they overlap.
    EXPECT_EQ(Renderer::LastFrame().drawCalls, 1);

    // Now the red one comes after the green one, and its hidden child no longer covers it.
    back.Object().SetLast();
    inside.Object().SetActive(false);
    App::RunFrame(0);
    EXPECT_EQ(At(40, 40), red);
    EXPECT_EQ(At(15, 15), red);
}

TEST_F(Stamp, draws_a_list_in_a_call_for_each_kind_of_part) {
    const auto addRow = [&](float height) -> Text& {
        SceneObject& row = New({0, height}, {200, 24});
        row.Add<Panel>().style = {.top = red, .bottom = red, .radius = 4};
        Text& name = row.Add<Text>();
        name.text = "MMMM";
        name.style = {.font = "Lato-Black", .size = 28};
        name.color = green;
        return name;
    };
    // Rows 24 high at a distance of 25 do not touch. All panels can thus be drawn before all
    // texts, in two calls instead of six.
    for (const float height : {0.0f, 25.0f, 50.0f}) addRow(height);
    App::RunFrame(0);
    EXPECT_EQ(Renderer::LastFrame().drawCalls, 2);

    // What lies over a text still hides it.
    addRow(75);
    // Covers the top row and part of the one below, so it has to be drawn after their texts. That
    // takes the third call.
    New({0, 60}, {200, 39}).Add<Panel>().style = {.top = blue, .bottom = blue};
    App::RunFrame(0);
    // Height 87 is the middle of the top row, where its letters would show through.
    for (int x = 50; x < 150; ++x) EXPECT_EQ(At(x, 87), blue) << x;
    EXPECT_EQ(Renderer::LastFrame().drawCalls, 3);
}

TEST_F(Stamp, panels_have_a_border_an_edge_and_round_corners) {
    Panel& panel = New({50, 30}, {100, 50}).Add<Panel>();
    panel.style = {.top = red,
                   .bottom = blue,
                   .radius = 20,
                   .border = 4,
                   .borderColor = green,
                   .edge = 10,
                   .edgeColor = {1, 1, 0}};
    App::RunFrame(0);
    // The panel reaches from 30 to 80, and its color runs from blue to red. At 74 that is about
    // 0.89 of the way up, at 35 only 0.11.
    EXPECT_EQ(Near(At(100, 74)), "9 0 1");
    EXPECT_EQ(Near(At(100, 35)), "1 0 9");
    EXPECT_EQ(At(100, 78), green);
    EXPECT_EQ(At(52, 55), green);
    // The edge lies below the panel, from 20 to 30, outside of its own rectangle.
    EXPECT_EQ(Near(At(100, 25)), "10 10 0");
    EXPECT_EQ(At(100, 18), black);
    EXPECT_EQ(At(52, 78), black); // the corner
    panel.style.radius = 0;
    App::RunFrame(0);
    EXPECT_EQ(At(52, 78), green);

    panel.style.radius = 999; // fully round
    panel.fraction = 0.25f;   // and only its upper right quarter
    App::RunFrame(0);
    // Right of and above the middle at (100, 55), so it is in the quarter that shows. The color
    // still belongs to the whole panel: 0.61 of the way up.
    EXPECT_EQ(Near(At(110, 60)), "6 0 4");
    EXPECT_EQ(At(90, 60), black);
    EXPECT_EQ(At(110, 40), black);
}

TEST_F(Stamp, pictures_fill_from_each_side) {
    struct Case {
        Fill fill;
        float fraction;
        std::string seen; // at the left, right, bottom and top
    };
    // Going round starts at the top: 0.6 clockwise passes the right and the bottom but ends before
    // the left. At 0.9 only the last bit before the top is open.
    const Case cases[] = {
        {Fill::Right, 0.5f, "1011"},     {Fill::Left, 0.5f, "0100"},
        {Fill::Up, 0.5f, "1110"},        {Fill::Down, 0.5f, "0001"},
        {Fill::Clockwise, 0.6f, "0110"}, {Fill::Counterclockwise, 0.6f, "1011"},
        {Fill::Clockwise, 0.9f, "1110"}, {Fill::Right, 0, "0000"},
        {Fill::Up, 1, "1111"},
    };
    Image& image = NewImage({50, 0}, {100, 100}, red);
    for (const Case& expected : cases) {
        image.fill = expected.fill;
        image.fraction = expected.fraction;
        App::RunFrame(0);
        std::string seen;
        // The points lie 2 pixels left of or below the middle at (100, 50), so none falls on the
        // border of a half fill. That is why the bottom and top points count as left.
        for (const glm::ivec2 point : {glm::ivec2(60, 48), {140, 48}, {98, 10}, {98, 90}}) {
            seen += At(point.x, point.y) == red ? '1' : '0';
        }
        EXPECT_EQ(seen, expected.seen)
            << PrintValue(glm::vec2(static_cast<int>(expected.fill), expected.fraction));
    }
}

TEST_F(Stamp, clip_areas_hide_what_lies_outside) {
    SceneObject& outer = New({50, 0}, {100, 100});
    outer.Add<ClipArea>();
    SceneObject& inner = New({0, 20}, {200, 20}, &outer);
    inner.Add<ClipArea>();
    // Moved back by the offsets of both parents, the image covers the whole screen. Whatever is
    // black below was therefore clipped: only 50 to 150 across and 20 to 40 up remains.
    Image& image = NewImage({-50, -20}, {200, 100}, red, &inner);
    App::RunFrame(0);
    EXPECT_EQ(At(100, 30), red);
    EXPECT_EQ(At(100, 50), black);
    EXPECT_EQ(At(40, 30), black);
    EXPECT_EQ(At(160, 30), black);
    // Fingers obey the same clipping as pixels.
    EXPECT_EQ(Graphic::At({100, 30}), &image);
    EXPECT_FALSE(Graphic::At({100, 50}));
    // Shifts the visible strip to 40 to 60, and the image with it.
    inner.SetOffset({0, 40});
    App::RunFrame(0);
    EXPECT_EQ(At(100, 30), black);
    EXPECT_EQ(At(100, 50), red);
}

TEST_F(Stamp, groups_fade_as_one) {
    SceneObject& group = New({0, 0}, {200, 100});
    GroupOpacity& opacity = group.Add<GroupOpacity>();
    NewImage({0, 0}, {200, 100}, red, &group);
    opacity.opacity = 0.5f;
    App::RunFrame(0);
    EXPECT_EQ(Near(At(100, 50)), "5 0 0");
    opacity.opacity = 0;
    App::RunFrame(0);
    EXPECT_EQ(At(100, 50), black);
    // Switched off, the group no longer counts, even with its opacity still at 0.
    opacity.SetOn(false);
    App::RunFrame(0);
    EXPECT_EQ(At(100, 50), red);
}

TEST_F(Stamp, fingers_reach_the_frontmost_that_stops_them) {
    Image& back = NewImage({0, 0}, {200, 100}, red);
    SceneObject& group = New({0, 0}, {200, 100});
    GroupOpacity& opacity = group.Add<GroupOpacity>();
    Image& front = NewImage({50, 0}, {100, 100}, green, &group);
    // No frame has run yet: the answer comes from the objects as they are now, also after each
    // change below.
    EXPECT_EQ(Graphic::At({100, 50}), &front);
    EXPECT_EQ(Graphic::At({20, 50}), &back);
    front.stopsPointers = false;
    EXPECT_EQ(Graphic::At({100, 50}), &back);
    front.stopsPointers = true;
    // The group's switch holds for the image in it, although the image itself would stop fingers.
    opacity.stopsPointers = false;
    EXPECT_EQ(Graphic::At({100, 50}), &back);
    opacity.stopsPointers = true;
    group.SetActive(false);
    EXPECT_EQ(Graphic::At({100, 50}), &back);

    // An overlay lies over everything.
    SceneObject& overlay = SceneObject::New("overlay");
    overlay.Add<Canvas>();
    Image& cover = overlay.Add<Image>();
    EXPECT_EQ(Graphic::At({100, 50}), &cover);
}

TEST_F(Stamp, paints_anew_only_what_has_changed) {
    SceneObject& group = New({0, 0}, {200, 100});
    GroupOpacity& opacity = group.Add<GroupOpacity>();
    SceneObject& object = New({0, 0}, {50, 50}, &group);
    Sign& sign = object.Add<Sign>();
    Sign& other = New({50, 50}, {50, 50}).Add<Sign>();
    App::RunFrame(0);
    EXPECT_EQ(sign.paintings, 1);
    App::RunFrame(0);
    EXPECT_EQ(sign.paintings, 1) << "Nothing has changed.";

    // Changes of the sign itself, its place and size, and of the group around it. All of these
    // have to reach its painting.
    const std::vector<std::function<void()>> changes = {
        [&] { sign.number = 1; },           [&] { sign.color = red; },
        [&] { object.SetOffset({10, 0}); }, [&] { object.SetSize({60, 50}); },
        [&] { group.SetOffset({0, 10}); },  [&] { opacity.opacity = 0.5f; },
    };
    int paintings = 1;
    for (const auto& change : changes) {
        change();
        App::RunFrame(0);
        // The second frame must not paint again, so each change adds exactly one painting.
        App::RunFrame(0);
        EXPECT_EQ(sign.paintings, ++paintings);
    }
    // Moving the whole canvas, adding a neighbor or changing the order leaves the sign as it was,
    // so its earlier painting must serve.
    const std::vector<std::function<void()>> changesAround = {
        [&] {
            canvas->Object().SetPosition({5, 0, 0});
        },
        [&] {
            New({0, 0}, {10, 10}).Add<Sign>();
        },
        [&] { other.Object().SetIndex(0); },
    };
    for (const auto& change : changesAround) {
        change();
        App::RunFrame(0);
        EXPECT_EQ(sign.paintings, paintings);
    }
    // Painted in the first frame only, though it was moved to another index and along with the
    // canvas.
    EXPECT_EQ(other.paintings, 1);
}

// Its letters have no size then that others could be reckoned by.
TEST_F(Stamp, a_text_shrinks_to_nothing_and_comes_back) {
    Text& text = New({0, 0}, {200, 100}).Add<Text>();
    text.style = {.font = "Lato-Black", .size = 160};
    text.text = "III";
    const auto showsLetters = [] {
        bool isAny = false;
        // Every fourth pixel across the middle is enough to hit a stroke of these large letters.
        for (int x = 0; x < 200; x += 4) isAny |= At(x, 50).r > 0.5f;
        return isAny;
    };
    // The way back from 0 is the point: letters must appear again, not just vanish.
    for (const float scale : {1.0f, 0.0f, 1.0f}) {
        text.Object().SetScale(scale);
        for (int frame = 0; frame < 3; ++frame) App::RunFrame(0.02);
        EXPECT_EQ(showsLetters(), scale == 1) << scale;
    }
}

TEST(GraphicBatch, asks_for_no_memory_while_things_move_and_count) {
    SceneObject& root = SceneObject::New("root");
    // The batch is given this root directly, with no canvas above it.
    root.MakeInterface();
    Panel& panel = SceneObject::New("panel", &root).Add<Panel>();
    panel.style = {.top = red, .bottom = red, .radius = 10};
    Text& text = SceneObject::New("text", &root).Add<Text>();
    text.style = {.font = "Lato-Black", .size = 30};
    SceneObject& growing = SceneObject::New("title", &root);
    Text& title = growing.Add<Text>();
    title.style = text.style;
    title.text = "Well done";

    GraphicBatch batch; // painted, but not drawn: the driver may ask for what it wants
    const auto play = [&](float scale) {
        for (int i = 0; i < 60; ++i) {
            panel.Object().SetOffset({20 + i, 20});
            // From 1000 to 1059 the text changes in each step but keeps its length.
            text.Print("{} points", 1000 + i);
            growing.SetScale(scale += 0.002f); // without letters for each step
            Frames::Run(0.02);
            batch.Refresh(root, {});
        }
    };
    // The first round lets buffers and letters reach the size they need, and only the second is
    // counted. It runs at scales from 2 to 2.12 instead of 1 to 1.12, so a larger title must not
    // ask for memory either.
    play(1);
    const Allocations allocations;
    play(2);
    EXPECT_EQ(allocations.SinceThen(), 0);
}
