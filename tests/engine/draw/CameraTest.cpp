/*
 * Checks how cameras map between world and screen, which of them counts as the main one, and how
 * hit boxes are found under a screen point or overlap each other. Most cases share a camera 12
 * units above the origin that looks straight down, so that world x runs to the right of the screen
 * and world z up it. Expected values follow from that height and a screen of 1920 x 1080.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/HitBox.h"
#include "engine/scene/SceneObject.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

namespace {

// Straight above the table, as in a match.
Camera& OverTable() {
    Screen::SetSize({1920, 1080});
    SceneObject& object = SceneObject::New("camera");
    object.SetPosition({0, 12, 0});
    object.SetAngles({90, 0, 0});
    return object.Add<Camera>();
}

void ExpectNear(glm::vec3 actual, glm::vec3 expected, float tolerance = 0.001f) {
    EXPECT_LT(glm::distance(actual, expected), tolerance)
        << actual.x << " " << actual.y << " " << actual.z << " is not " << expected.x << " " << expected.y
        << " " << expected.z;
}

HitBox& NewTile(glm::vec3 position, float yaw = 0) {
    SceneObject& object = SceneObject::New("tile");
    object.SetPosition(position);
    object.SetAngles({0, yaw, 0});
    HitBox& box = object.Add<HitBox>();
    box.size = {2, 0.3f, 1};
    return box;
}

}

TEST(Camera, over_the_table_sees_right_as_right_and_forward_as_up) {
    const Camera& camera = OverTable();
    // Half the screen's height covers 12 * tan(30°) = 6.93 units at the table, so one unit there
    // is about 77.9 pixels. The last case below lies at height 6, half as far away, where a unit
    // takes twice as many: x = -3 becomes -6 * unit. The third screen number is the distance from
    // the camera.
    constexpr float unit = 540 / (12 * 0.57735027f); // pixels on the table
    struct Case {
        glm::vec3 world;
        glm::vec3 screen;
    };
    for (const Case& each :
         {Case{{0, 0, 0}, {960, 540, 12}}, Case{{1, 0, 0}, {960 + unit, 540, 12}},
          Case{{0, 0, 1}, {960, 540 + unit, 12}}, Case{{-3, 6, -2}, {960 - 6 * unit, 540 - 4 * unit, 6}}}) {
        ExpectNear(camera.WorldToScreen(each.world), each.screen, 0.01f);
        ExpectNear(camera.ScreenToWorld(each.screen), each.world);
        // What is drawn lies at the same place.
        const glm::vec4 drawn = camera.Projection() * camera.View() * glm::vec4(each.world, 1);
        const glm::vec2 pixel = (glm::vec2(drawn) / drawn.w * 0.5f + 0.5f) * glm::vec2(1920, 1080);
        ExpectNear({pixel, 0}, {glm::vec2(each.screen), 0}, 0.01f);
    }
}

TEST(Camera, without_perspective_sees_all_heights_alike) {
    Camera& camera = OverTable();
    // 10.8 units over 1080 pixels make 100 pixels a unit at any height: x = 2 gives 960 + 200, z =
    // 1 gives 540 + 100.
    camera.flatHeight = 10.8f;
    ExpectNear(camera.WorldToScreen({2, 0, 1}), {1160, 640, 12}, 0.01f);
    ExpectNear(camera.WorldToScreen({2, 5, 1}), {1160, 640, 7}, 0.01f);
    const Ray ray = camera.RayThrough({1160, 640});
    ExpectNear(ray.direction, {0, -1, 0});
    // The ray begins at the near plane and not at the camera itself.
    ExpectNear(ray.from, {2, 12 - camera.nearest, 1});
}

TEST(Camera, in_the_order_of_their_numbers) {
    Camera& last = OverTable();
    Camera& first = OverTable();
    last.order = 1;
    // The camera made second comes first, because its number is lower; age does not decide.
    EXPECT_EQ(Camera::Active(), (std::vector<Ref<Camera>>{&first, &last}));
    EXPECT_EQ(Camera::Main(), &first);
    first.SetOn(false);
    EXPECT_EQ(Camera::Main(), &last);
}

TEST(HitBox, the_nearest_that_a_camera_sees_is_hit) {
    Camera& camera = OverTable();
    NewTile({0, 0, 0});
    // Turned by 90 degrees, it reaches 1 unit along z and just 0.5 along x. Its top is at 1 +
    // 0.15.
    HitBox& above = NewTile({0, 1, 0}, 90);
    const auto hitAt = [&](glm::vec3 point) { return HitBox::At(glm::vec2(camera.WorldToScreen(point))); };

    EXPECT_EQ(hitAt({0, 1, 0}).object, &above.Object());
    ExpectNear(hitAt({0, 1, 0.9f}).position, {0, 1.15f, 0.9f}, 0.02f); // turned, it reaches that far up
    // Beside the upper tile, whose half width is 0.5, and also past the lower one, which ends at z
    // = 0.5.
    EXPECT_FALSE(hitAt({0.9f, 1, 0.9f}).object);
    above.SetOn(false);
    EXPECT_NE(hitAt({0, 1, 0}).object, &above.Object());
    above.SetOn(true);
    above.Object().layer = 3;
    // Clears bit 3, so this camera no longer sees the layer of the upper tile, though its box is
    // on.
    camera.layers = ~(1u << 3);
    EXPECT_NE(hitAt({0, 1, 0}).object, &above.Object());
}

TEST(HitBox, knows_whether_it_overlaps_another) {
    const HitBox& flat = NewTile({0, 0, 0});
    // Each tile reaches 0.5 along z, so they meet at a distance of 1 and not at 1.1.
    EXPECT_FALSE(flat.Overlaps(NewTile({0, 0, 1.1f})));
    EXPECT_TRUE(flat.Overlaps(NewTile({0, 0, 1})));          // side by side, touching
    // 0.5 + 1 = 1.5 is more than 1.4.
    EXPECT_TRUE(flat.Overlaps(NewTile({0, 0, 1.4f}, 90)));   // turned, it is longer that way
    // Two half heights make 0.15 + 0.15 = 0.3, less than 0.31.
    EXPECT_FALSE(flat.Overlaps(NewTile({0, 0.31f, 0}, 90))); // lies on it
}
