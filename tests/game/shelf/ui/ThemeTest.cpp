/*
 * Checks how parts of the interface keep clear of a notch, and how shapes in the world keep to the
 * view of the camera. NotchTest sets up a screen, its safe area and a canvas; the parts are built
 * into that canvas and have to follow when Turn changes the screen. The last two tests need no
 * canvas: they ask the camera where a corner of the shape is seen.
 */
#include "engine/draw/MeshView.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InterfaceClasses.h"
#include "engine/ui/Row.h"
#include "game/shelf/ui/theme/CameraAligned.h"
#include "game/shelf/ui/theme/SafeArea.h"
#include "game/shelf/ui/theme/SpaceImage.h"
#include "game/shelf/ui/theme/UIMatchModeCorrector.h"
#include "game/shelf/ui/theme/UISafeArea.h"
#include "tests/engine/scene/Probe.h"

#include <gtest/gtest.h>

namespace {

// A phone with a notch of 60 pixels at the left and a line of 20 at the bottom; a unit of its canvas is half
// a pixel.
struct NotchTest : testing::Test {
    SceneObject& canvas;

    // The reference has to be bound here, so MakeCanvas does all that must come before the canvas:
    // it adds the classes and sets the screen.
    NotchTest() : canvas(MakeCanvas()) {}

    static SceneObject& MakeCanvas() {
        AddInterfaceClasses();
        Classes::AddForPanels<SafeArea>("SafeArea");
        Classes::AddForPanels<UISafeAreaCorrector>("UISafeAreaCorrector");
        Classes::AddForPanels<UISafeAreaLayoutGroup>("UISafeAreaLayoutGroup");
        Classes::AddForPanels<UISafeAreaMover>("UISafeAreaMover");
        Classes::AddForPanels<UISafeAreaScreenEvent>("UISafeAreaScreenEvent");
        Screen::SetSize({960, 540});
        // A low corner and a size: 60 + 900 and 20 + 520 reach the right and the top edge.
        Screen::SetSafeArea({{60, 20}, {900, 520}});
        SceneObject& canvas = SceneObject::New("canvas");
        canvas.Add<Canvas>();
        return canvas;
    }
    static void Turn(glm::ivec2 size, const Rect& safeArea) {
        // The frame comes last, so that the parts see the new size together with its safe area.
        Screen::SetSize(size);
        Screen::SetSafeArea(safeArea);
        Frames::Run(0.1);
    }
};

}

TEST_F(NotchTest, are_kept_clear_of_on_the_sides_that_count) {
    struct Case {
        SafeAreaType sides;
        glm::vec2 low, high; // of the part, in pixels
    };
    // Nothing is to be kept clear of at the right and the top, so RightOnly and TopOnly leave the
    // whole screen, and AllSides comes to the same as left and bottom.
    for (const Case& each :
         {Case{SafeAreaType::AllSides, {60, 20}, {960, 540}},
          Case{SafeAreaType::Horizontal, {60, 0}, {960, 540}},
          Case{SafeAreaType::Vertical, {0, 20}, {960, 540}},
          Case{SafeAreaType::LeftOnly, {60, 0}, {960, 540}},
          Case{SafeAreaType::RightOnly, {0, 0}, {960, 540}}, Case{SafeAreaType::TopOnly, {0, 0}, {960, 540}},
          Case{SafeAreaType::BottomOnly, {0, 20}, {960, 540}}}) {
        SCOPED_TRACE(EnumNames<SafeAreaType>::Of(each.sides));
        const Rect part = Build(fmt::format(R"(<object anchors="stretch">
                                    <UISafeAreaCorrector safeAreaType="{}"/>
                                </object>)",
                                            EnumNames<SafeAreaType>::Of(each.sides)),
                                &canvas)
                              .WorldRectangle();
        EXPECT_NEAR(glm::distance(part.min, each.low), 0, 0.01f);
        EXPECT_NEAR(glm::distance(part.Max(), each.high), 0, 0.01f);
    }
}

TEST_F(NotchTest, are_made_room_for_anew_when_the_phone_is_turned) {
    SceneObject& row = Build(R"(<object anchors="stretch">
        <UISafeAreaScreenEvent/><Row padding="10"/><UISafeAreaLayoutGroup/>
    </object>)",
                             &canvas);
    SceneObject& button = Build(R"(<object anchors="left" size="100 100">
        <UISafeAreaScreenEvent/><UISafeAreaMover/>
    </object>)",
                                &canvas);
    SceneObject& screen = Build(R"(<object anchors="stretch"><SafeArea/></object>)", &canvas);
    canvas.Add<UISafeAreaScreenEvent>();
    canvas.Add<UIMatchModeCorrector>();
    Frames::Run(0.1);
    // Padding is in units of the canvas: the row's own 10 and 60 pixels of two units each make
    // 130. The anchor is a share of the screen, and the world rectangle is in pixels.
    EXPECT_EQ(row.Get<Row>()->padding.left, 130);
    EXPECT_EQ(button.Place().anchorMin.x, 60 / 960.0f);
    EXPECT_EQ(screen.WorldRectangle().min.x, 60);
    EXPECT_EQ(canvas.Size().y, 1080);

    Turn({540, 960}, {{0, 0}, {540, 900}});
    EXPECT_EQ(row.Get<Row>()->padding.left, 10);
    EXPECT_EQ(button.Place().anchorMin.x, 0);
    EXPECT_EQ(screen.WorldRectangle().min.x, 0);
    // Upright the canvas is 1920 wide; lying down it was 1080 high.
    EXPECT_EQ(canvas.Size().x, 1920);

    Turn({960, 540}, {{30, 0}, {930, 540}});
    // 10 + 30 * 2: reckoned from the row's own 10, not from what an earlier turn has left.
    EXPECT_EQ(row.Get<Row>()->padding.left, 70);
    EXPECT_EQ(button.Place().anchorMin.x, 30 / 960.0f);
    EXPECT_EQ(screen.WorldRectangle().min.x, 30);

    Turn({960, 540}, {{0, 0}, {930, 540}}); // upside down
    EXPECT_EQ(row.Get<Row>()->padding.left, 10);
    EXPECT_EQ(row.Get<Row>()->padding.right, 70);
}

// --- Shapes in front of the camera

TEST(CameraAligned, stays_in_its_corner_wherever_the_camera_looks) {
    Screen::SetSize({1920, 1080});
    SceneObject& eye = SceneObject::New("camera");
    const Camera& camera = eye.Add<Camera>();
    SceneObject& quad = SceneObject::New("quad");
    quad.SetActive(false);
    quad.SetPosition({0, 0, 8});
    auto& aligned = quad.Add<CameraAligned>();
    aligned.alignment = CameraAligned::AlignType::BottomRight;
    aligned.alignX = -1;
    // Active only now, when the fields are set, so that CameraAligned can't begin with other
    // values.
    quad.SetActive(true);

    eye.SetPosition({3, 20, 5});
    eye.SetAngles({80, 15, 0});
    Frames::Run(0.1);
    // An alignX of -1 holds the quad one unit left of the corner. So one unit to its right, turned
    // as the camera is, has to be seen at 1, 0, the low right end of the view.
    const glm::vec3 corner = quad.WorldPosition() + eye.WorldRotation() * glm::vec3(1, 0, 0);
    const glm::vec2 seen(camera.WorldToViewport(corner));
    EXPECT_NEAR(glm::distance(seen, glm::vec2(1, 0)), 0, 0.001f);
}

TEST(SpaceImage, fills_the_view_and_no_more) {
    Screen::SetSize({1920, 1080});
    const Camera& camera = SceneObject::New("camera").Add<Camera>();
    // The view is 16 to 9. With its proportions kept, a shape of 4 to 1 meets the top edge and
    // runs over the sides, while a square meets the sides and runs over the top.
    for (const glm::vec3 scale : {glm::vec3(4, 1, 1), glm::vec3(1, 1, 1)}) {
        SceneObject& quad = SceneObject::New("quad");
        quad.SetActive(false);
        quad.SetScale(scale);
        quad.Add<MeshView>().mesh = Mesh::Load("quad");
        quad.Add<SpaceImage>();
        // No frame is run before the check, so the size has to be right as soon as the quad is
        // active.
        quad.SetActive(true);
        const glm::vec2 corner(
            camera.WorldToViewport(quad.ToWorld(quad.Get<MeshView>()->mesh->Bounds().max)));
        EXPECT_NEAR(std::min(corner.x, corner.y), 1, 0.001f);
        EXPECT_GE(std::max(corner.x, corner.y), 1);
    }
}
