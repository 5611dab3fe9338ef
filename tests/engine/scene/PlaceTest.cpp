/*
 * Places objects by their markup and measures where they end up in the world. The tables pair
 * attributes with the expected rectangle, counted from the lower left corner of a parent that is
 * 200 wide and 100 high. Further on, the same attributes are overridden where a template is used,
 * a parent is resized and exchanged, and turns are checked by what they do to the axes. Lengths
 * after turning or scaling are compared with a small tolerance.
 */
#include "tests/engine/scene/Probe.h"

#include <glm/gtx/string_cast.hpp>
#include <gtest/gtest.h>
#include <ostream>

namespace {

// Left, bottom, width and height, counted from the parent's lower left corner.
struct Seen {
    float left, bottom, width, height;
    bool operator==(const Seen&) const = default;
    friend std::ostream& operator<<(std::ostream& stream, const Seen& seen) {
        return stream << seen.left << ' ' << seen.bottom << ' ' << seen.width << ' ' << seen.height;
    }
};

Seen Measure(const SceneObject& object) {
    // Both rectangles are taken in the world, so scale and turn are already in them: 20 by 10
    // turned by 90 degrees is measured as 10 by 20.
    const Rect rect = object.WorldRectangle(), parent = object.Parent()->WorldRectangle();
    const glm::vec2 corner = rect.min - parent.min;
    return {corner.x, corner.y, rect.size.x, rect.size.y};
}

void ExpectPlace(const std::string& child, const Seen& expected) {
    SCOPED_TRACE(child);
    // The parent's pivot is off its centre on purpose. A distance counted from the pivot instead
    // of the edges would give other numbers.
    SceneObject& parent =
        Build(R"(<object name="parent" size="200 100" pivot="0.25 0">)" + child + "</object>");
    EXPECT_EQ(Measure(*parent.Children().front()), expected);
    parent.DestroyNow();
}

}

TEST(Place, is_written_as_distances_sizes_and_anchors) {
    struct Case {
        const char* attributes;
        Seen expected;
    };
    // Right 5 and top 7 put a 20 by 10 object at 200 - 5 - 20 = 175 and 100 - 7 - 10 = 83,
    // whatever its pivot. Otherwise x and y lead from the anchor to the pivot: top-left with 20
    // and -20 puts the centre at 20, 80, and so the corner at 10, 75.
    const Case cases[] = {
        {"size='20 10'", {90, 45, 20, 10}},
        {"size='20 10' x='30' y='-5'", {120, 40, 20, 10}},
        {"size='20 10' pivot='0 1'", {100, 40, 20, 10}},
        {"size='20 10' left='5'", {5, 45, 20, 10}},
        {"size='20 10' right='5' top='7'", {175, 83, 20, 10}},
        {"size='20 10' right='5' top='7' pivot='0 0'", {175, 83, 20, 10}},
        {"height='10' left='5' right='15' bottom='0'", {5, 0, 180, 10}},
        {"left='1' right='2' bottom='3' top='4'", {1, 3, 197, 93}},
        {"anchors='stretch'", {0, 0, 200, 100}},
        {"anchors='stretch' left='10'", {10, 0, 190, 100}},
        {"anchors='stretch' height='20'", {0, 40, 200, 20}},
        {"anchors='stretch' top='5' height='20'", {0, 75, 200, 20}},
        {"anchors='stretch-top' height='20'", {0, 80, 200, 20}},
        {"anchors='stretch-top' height='20' top='5'", {0, 75, 200, 20}},
        {"anchors='left-stretch' width='30'", {0, 0, 30, 100}},
        {"anchors='top-left' size='20 10'", {0, 90, 20, 10}},
        {"anchors='top' size='20 10'", {90, 90, 20, 10}},
        {"anchors='top-left' size='20 10' x='20' y='-20'", {10, 75, 20, 10}},
        {"anchors='0.25 0 0.75 1'", {50, 0, 100, 100}},
        {"anchors='0.25 0 0.75 1' left='10' right='-10'", {60, 0, 100, 100}},
        {"position='30 -5 0' size='20 10'", {120, 40, 20, 10}},
        {"size='20 10' scale='2'", {80, 40, 40, 20}},
        {"size='20 10' angles='0 0 90'", {95, 40, 10, 20}},
    };
    for (const Case& c : cases) ExpectPlace("<object " + std::string(c.attributes) + "/>", c.expected);
}

TEST(Place, changes_only_in_what_is_overridden) {
    struct Case {
        const char* used;
        const char* attributes;
        Seen expected;
    };
    // A new right takes the place of the old left and keeps the width, giving 200 - 5 - 20 = 175.
    // With x='8' the object still hangs on the left edge, but its centre is now 8 from it, so it
    // begins at -2. A width given to something stretched between left and right replaces both
    // distances and leaves it in the middle.
    const Case cases[] = {
        {"left='5' top='5' size='20 10'", "", {5, 85, 20, 10}},
        {"left='5' top='5' size='20 10'", "size='40 20'", {5, 75, 40, 20}},
        {"left='5' top='5' size='20 10'", "left='50'", {50, 85, 20, 10}},
        {"left='5' top='5' size='20 10'", "right='5'", {175, 85, 20, 10}},
        {"left='5' top='5' size='20 10'", "x='8'", {-2, 85, 20, 10}},
        {"x='5' size='20 10'", "size='40 20'", {85, 40, 40, 20}},
        {"left='5' right='5' height='10'", "left='20'", {20, 45, 175, 10}},
        {"left='5' right='5' height='10'", "width='50'", {75, 45, 50, 10}},
        {"left='5' right='5' height='10'", "anchors='center' width='50'", {75, 45, 50, 10}},
        {"anchors='stretch'", "top='9'", {0, 0, 200, 91}},
    };
    for (const Case& c : cases) {
        WriteAsset("views/Used.xml", "<object " + std::string(c.used) + "/>");
        // Each case writes Used anew under the same name, so a template remembered from the case
        // before would be measured instead.
        Template::ForgetAll();
        WriteAsset("views/Top.xml",
                   "<object size='200 100'><object use='Used' " + std::string(c.attributes) + "/></object>");
        SCOPED_TRACE(std::string(c.used) + " | " + c.attributes);
        EXPECT_EQ(Measure(*Template::Load("Top")->Create().Children().front()), c.expected);
    }
}

TEST(Place, follows_its_parent) {
    SceneObject& parent = Build(R"(<object name="parent" size="200 100">
        <object name="bar" left="10" right="10" top="0" height="10"><Probe note="bar"/>
            <object name="knob" right="0" size="4 4"><Probe note="knob"/></object>
        </object></object>)");
    RunFrames();
    TakeDiary();
    parent.SetSize({300, 100});
    const Ref<SceneObject> bar = parent.Find("bar");
    EXPECT_EQ(bar->Size(), glm::vec2(280, 10));
    // The parent reaches from -150 to 150 and the bar from -140 to 140. The knob sits at the right
    // end of the bar and is 4 wide, so its centre is at 138.
    EXPECT_EQ(bar->Find("knob")->WorldPosition().x, 138);
    RunFrames();
    // The knob was moved along but kept its size, so only the bar hears of a new one, and only
    // once the frame has come to its layout.
    EXPECT_EQ(TakeDiary(), "bar.Frame knob.Frame bar.LateFrame knob.LateFrame bar.Resized");

    // A place in the world stays when the parent changes, if that is asked for.
    SceneObject& other = SceneObject::New("other");
    // The new parent differs in place, turn and scale, so a bar that merely kept its local values
    // would be found elsewhere and twice as large.
    other.SetPosition({5, 6, 7});
    other.SetAngles({0, 0, 90});
    other.SetScale(2);
    const glm::vec3 before = bar->WorldPosition();
    bar->SetParent(&other);
    EXPECT_NEAR(glm::distance(bar->WorldPosition(), before), 0, 1e-4);
    EXPECT_NEAR(glm::distance(bar->WorldScale(), glm::vec3(1)), 0, 1e-5);
}

TEST(Place, turns_as_the_table_needs_it) {
    SceneObject& tile = SceneObject::New("tile");
    struct Case {
        glm::vec3 angles, x, y;
    };
    const float half = std::sqrt(0.5f);
    // Holds the angles and where they take the x and the y axis. The cases with two turns fix the
    // order: for 90, 0, 90 the turn about z takes x to y, and the one about x then takes y to z.
    // The other way round, x would end at y.
    const Case cases[] = {
        {{0, 90, 0}, {0, 0, -1}, {0, 1, 0}}, // a yaw of f takes x to (cos f, 0, -sin f)
        {{0, 45, 0}, {half, 0, -half}, {0, 1, 0}}, {{90, 0, 0}, {1, 0, 0}, {0, 0, 1}},
        {{90, 0, 90}, {0, 0, 1}, {-1, 0, 0}}, // z first, then x
        {{0, 90, 90}, {0, 1, 0}, {0, 0, 1}},  // z first, then y
        {{90, 90, 0}, {0, 0, -1}, {1, 0, 0}}, // x first, then y
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(glm::to_string(c.angles));
        tile.SetAngles(c.angles);
        EXPECT_NEAR(glm::distance(tile.ToWorld({1, 0, 0}), c.x), 0, 1e-5)
            << glm::to_string(tile.ToWorld({1, 0, 0}));
        EXPECT_NEAR(glm::distance(tile.ToWorld({0, 1, 0}), c.y), 0, 1e-5)
            << glm::to_string(tile.ToWorld({0, 1, 0}));
        const glm::quat before = tile.Rotation();
        tile.SetAngles(tile.Angles());
        // The angles read back may differ from those that were set, since several sets describe
        // one turn, notably with 90 about x. So the rotations are compared, and by the absolute
        // value, because a quaternion and its negative mean the same turn.
        EXPECT_NEAR(std::abs(glm::dot(before, tile.Rotation())), 1, 1e-5);
    }
}
