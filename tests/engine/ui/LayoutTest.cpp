/*
 * Builds small trees of objects from XML, lets frames of no length arrange them, and compares
 * where the children lie with places worked out by hand. A table covers the arrangements at rest;
 * the tests after it change a tree that is already arranged, let texts grow, and count what idle
 * frames cost. Changes take effect when a frame runs, or at once through Layout::ArrangeNow, so a
 * test has to do one of the two before it looks.
 */
#include "engine/ui/Layout.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Template.h"
#include "engine/ui/InterfaceClasses.h"
#include "engine/ui/LayoutPart.h"
#include "engine/ui/Row.h"
#include "engine/ui/Text.h"
#include "tests/Allocations.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace {

// The object that a template describes.
SceneObject& Make(const std::string& xml) {
    AddInterfaceClasses();
    // Static, so that a template lives on after the call that has read it.
    static std::vector<Own<Template>> templates;
    templates.push_back(Template::ReadPanel("layout", xml));
    return templates.back()->Create();
}

// Where its active children lie: left, top, width and height, counted from its upper left.
std::string Places(const SceneObject& object) {
    std::string places;
    // The y axis points up, so the upper edge is the greatest y, while the places count downwards
    // from it.
    const glm::vec2 corner(object.Rectangle().min.x, object.Rectangle().Max().y);
    for (const SceneObject* child : object.Children()) {
        if (!child->IsActive()) continue;
        const Rect own = child->Rectangle();
        // A child's rectangle is given around its own pivot; adding its position brings its lower
        // left corner into the parent's space, whatever the pivot is. Scale and rotation are left
        // out of this.
        const glm::vec2 min = glm::vec2(child->Position()) + own.min;
        // In a parent from (-200, -100) to (200, 100) the corner is (-200, 100). A child of 40 x
        // 20 whose lower left is (-195, 73) is then written as 5, 100 - 73 - 20 = 7, 40, 20.
        places += fmt::format("{}{} {} {} {}", places.empty() ? "" : ", ", min.x - corner.x,
                              corner.y - min.y - own.size.y, own.size.x, own.size.y);
    }
    return places;
}

struct LayoutCase {
    const char* name;
    const char* inside; // of an object of 400 x 200
    // In the order of the children. One that the layout ignores is still listed, an inactive one
    // is not.
    const char* places;
};

// The places follow from the 400 x 200 around them. In row_in_the_middle the children need 40 + 20
// + 40 = 100, so they begin at (400 - 100) / 2 = 150. In row_shared 400 - 2 * 50 - 100 = 200 is
// left, 100 for each. In grid three cells take 3 * 120 + 2 * 10 = 380, a fourth no longer fits and
// goes to 50 + 20 = 70. A ratio of 4 gives 400 x 100 inside and 800 x 200 when it covers, which
// sticks out by 200 on either side.
constexpr LayoutCase layoutCases[] = {
    {"row", R"(<Row gap="10" padding="5 7"/><object size="40 20"/><object size="60 30"/>)",
     "5 7 40 20, 55 7 60 30"},
    {"row_keeps_pivots", R"(<Row/><object size="40 20" pivot="0 0"/><object size="60 30" pivot="1 1"/>)",
     "0 0 40 20, 40 0 60 30"},
    {"row_in_the_middle",
     R"(<Row gap="20" across="Center" upright="Middle"/><object size="40 20"/><object size="40 40"/>)",
     "150 90 40 20, 210 80 40 40"},
    {"row_at_the_right", R"(<Row padding="0 0 16 0" across="Right" upright="Bottom"/><object size="40 20"/>)",
     "344 180 40 20"},
    {"row_shared",
     R"(<Row padding="50 0" gap="100" across="Stretch" upright="Stretch"/><object size="9 9"/><object/>)",
     "50 0 100 200, 250 0 100 200"},
    {"row_backwards", R"(<Row isReversed="true"/><object size="40 20"/><object size="60 30"/>)",
     "60 0 40 20, 0 0 60 30"},
    {"rest_for_one",
     R"(<Row/><object size="40 20"/><object size="60 20"><LayoutPart stretch="1 0"/></object><object size="60 20"/>)",
     "0 0 40 20, 40 0 300 20, 340 0 60 20"},
    {"preferred_size",
     R"(<Row/><object size="40 20"><LayoutPart preferred="100 -1"/></object><object size="9 9"/>)",
     "0 0 100 20, 100 0 9 9"},
    {"ignored_and_inactive", R"(<Row/><object size="40 20" active="false"/>
        <object size="60 60" left="7" top="8"><LayoutPart isIgnored="true"/></object><object size="30 30"/>)",
     "7 8 60 60, 0 0 30 30"},
    {"column",
     R"(<Column gap="10" across="Stretch" padding="20 5"/><object height="30"/><object size="40 40"/>)",
     "20 5 360 30, 20 45 360 40"},
    {"held_at_both_sides",
     R"(<Column across="Stretch"/><object left="48" right="48" height="30"/><object height="9"/>)",
     "48 0 304 30, 0 30 400 9"},
    {"column_within_row", R"(<Row gap="10"/>
        <object><Column gap="4"/><FitContent/><object size="50 20"/><object size="70 20"/></object><object size="30 30"/>)",
     "0 0 70 44, 80 0 30 30"},
    {"grid", R"(<Grid cell="120 50" gap="10 20"/><object/><object/><object/><object/>)",
     "0 0 120 50, 130 0 120 50, 260 0 120 50, 0 70 120 50"},
    {"grid_of_columns",
     R"(<Grid cell="100 50" columns="2" across="Center" upright="Bottom"/><object/><object/><object/>)",
     "100 100 100 50, 200 100 100 50, 100 150 100 50"},
    {"grid_that_fills", R"(<Grid cell="100 50" gap="20 0" columns="2" across="Stretch"/><object/><object/>)",
     "0 0 190 50, 210 0 190 50"},
    {"inside", R"(<object size="9 9"><AspectFit ratio="4"/></object>)", "0 50 400 100"},
    {"covering", R"(<object size="9 9"><AspectFit ratio="4" mode="Cover"/></object>)", "-200 0 800 200"},
    {"by_height", R"(<object size="9 40" left="0" top="0"><AspectFit ratio="4" mode="Width"/></object>)",
     "0 0 160 40"},
};

class Layouts : public testing::TestWithParam<LayoutCase> {};

}

TEST_P(Layouts, arrange_their_children) {
    SceneObject& object = Make(fmt::format(R"(<object size="400 200">{}</object>)", GetParam().inside));
    Frames::Run(0);
    EXPECT_EQ(Places(object), GetParam().places);
    // Arranging changes sizes and positions itself; a layout that took its own result as new input
    // would drift in this second frame.
    Frames::Run(0);
    EXPECT_EQ(Places(object), GetParam().places) << "It must come to rest.";
}

// The names become part of the test names, so they have to be unique and consist of letters,
// digits and underscores.
INSTANTIATE_TEST_SUITE_P(All, Layouts, testing::ValuesIn(layoutCases),
                         [](const auto& info) { return std::string(info.param.name); });

TEST(Layout, follows_every_change) {
    SceneObject& object =
        Make(R"(<object size="400 200"><Row/><object size="40 20"/><object size="60 30"/></object>)");
    Frames::Run(0);
    // Refers to the object, not to its place in the row, so it stays the same one when SetLast
    // moves it behind its sibling.
    SceneObject& first = *object.Children()[0];

    object.Get<Row>()->gap = 8;
    Frames::Run(0);
    EXPECT_EQ(Places(object), "0 0 40 20, 48 0 60 30");
    first.SetSize({50, 20});
    Frames::Run(0);
    EXPECT_EQ(Places(object), "0 0 50 20, 58 0 60 30");
    first.SetLast();
    Frames::Run(0);
    EXPECT_EQ(Places(object), "0 0 60 30, 68 0 50 20");
    first.SetActive(false);
    // The new child comes after the inactive one, which takes neither room nor gap: 60 + 8 = 68.
    // Once that one is back, the third moves on to 68 + 50 + 8 = 126.
    SceneObject::New("third", &object).SetPlace({.size = {10, 10}});
    Frames::Run(0);
    EXPECT_EQ(Places(object), "0 0 60 30, 68 0 10 10");
    first.SetActive(true);
    Layout::ArrangeNow(object);
    EXPECT_EQ(Places(object), "0 0 60 30, 68 0 50 20, 126 0 10 10") << "Without waiting for the frame's end.";
}

TEST(Layout, makes_room_for_texts_as_they_change) {
    SceneObject& object =
        Make(R"(<object size="400 200"><Column across="Stretch"/><FitContent fitsWidth="false"/>
        <object><Text style="message" text="One line" wraps="true"/><FitContent padding="0 10"/></object>
        <object height="40"/></object>)");
    Frames::Run(0);
    // One line of 44 * 1.3 = 57.2, the padding of 10 above and below, and the object of 40 make
    // 117.2. The longer text wraps at the width it is given, which adds a second line and makes
    // 174.4.
    EXPECT_NEAR(object.Size().y, 44 * 1.3f + 20 + 40, 0.01f);
    object.Children()[0]->Get<Text>()->text = "A text that needs two of them";
    Frames::Run(0);
    EXPECT_NEAR(object.Size().y, 2 * 44 * 1.3f + 20 + 40, 0.01f);
}

TEST(Layout, costs_no_memory_while_nothing_changes) {
    SceneObject& object = Make(R"(<object size="400 200"><Row/><object size="9 9"/>
        <object><Text style="message" text="Long enough to need memory of its own"/><FitContent/></object></object>)");
    // The first frames may still arrange and allocate, so counting starts only after them.
    for (int i = 0; i < 3; ++i) Frames::Run(0);
    const std::uint32_t place = object.Children()[1]->PlaceVersion();
    const Allocations allocations;
    for (int i = 0; i < 3; ++i) Frames::Run(0);
    EXPECT_EQ(allocations.SinceThen(), 0);
    // Memory alone would not tell whether the place was set again in the idle frames.
    EXPECT_EQ(object.Children()[1]->PlaceVersion(), place);
}
