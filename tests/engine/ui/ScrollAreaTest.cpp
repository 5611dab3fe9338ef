/*
 * Drags, flings and resizes a list of ten rows and checks how far its content has moved from the
 * start. A List builds the objects, sends drag events and gives the content's offset as one number
 * along its scrolling axis. Time passes in frames of a given length, so a test sets a speed, a
 * position or a drag first, runs frames and then looks. Position() runs against that number: 1 is
 * the start of the list and 0 its end.
 */
#include "engine/ui/ScrollArea.h"
#include "engine/scene/Frames.h"
#include "engine/scene/SceneObject.h"
#include "tests/Allocations.h"

#include <gtest/gtest.h>

namespace {

// Ten rows of 100 units in an area that shows four of them.
struct List {
    // The order of these members matters: the area is added to the object, and the content becomes
    // its child.
    SceneObject& object = SceneObject::New("list");
    ScrollArea& area = AddInactive(object);
    SceneObject& content = SceneObject::New("content", &object);

    explicit List(Ref<SceneObject> parent = nullptr, bool isRow = false) {
        area.content = &content;
        object.SetPlace({.size = {400, 400}});
        // With anchors and pivot at the top left, the content's offset is zero at the start of the
        // list, and the rows lie at 0, -100, -200 and so on below it.
        content.SetPlace({.anchorMin = {0, 1}, .anchorMax = {0, 1}, .pivot = {0, 1}, .size = Length(isRow)});
        for (int i = 0; i < 10; ++i) {
            const float along = static_cast<float>(100 * i);
            SceneObject& child = SceneObject::New(std::to_string(i), &content);
            child.SetPlace({.anchorMin = {0, 1},
                            .anchorMax = {0, 1},
                            .pivot = {0, 1},
                            .offset = isRow ? glm::vec2(along, 0) : glm::vec2(0, -along),
                            .size = {100, 100}});
        }
        area.isHorizontal = isRow;
        area.isVertical = !isRow;
        if (parent) object.SetParent(parent, false);
        object.SetActive(true);
    }
    // Switches the object off before the area is added, so that the area has its content and its
    // directions before it becomes active at the end of the constructor.
    static ScrollArea& AddInactive(SceneObject& object) {
        object.SetActive(false);
        return object.Add<ScrollArea>();
    }
    static glm::vec2 Length(bool isRow) { return isRow ? glm::vec2(1000, 100) : glm::vec2(100, 1000); }

    // How far it is scrolled, in units.
    float Scrolled() const { return area.isHorizontal ? -content.Offset().x : content.Offset().y; }

    // Over so many frames.
    void Drag(glm::vec2 way, int frames) {
        PointerEvent event;
        event.isDrag = true;
        // The drag begins at a tenth of the way and ends at eleven tenths, so the finger covers
        // exactly the way after DragBegin: for 100 units from 10 to 110.
        event.position = way * 0.1f;
        Pointer::Send(&content, &IDragBegin::DragBegin, event);
        for (int i = 1; i <= frames; ++i) {
            event.position = way * (0.1f + static_cast<float>(i) / static_cast<float>(frames));
            Pointer::Send(&content, &IDrag::Drag, event);
            // No frame runs after the last move, so the finger leaves while it is still moving.
            if (i < frames) Run(0.02);
        }
        Pointer::Send(&content, &IDragEnd::DragEnd, event);
    }
    static void Run(double seconds, double frame = 0.02) {
        // Half a frame of tolerance absorbs the rounding of the repeated subtraction: 0.1 seconds
        // are five frames of 0.02, not six.
        for (double left = seconds; left > frame / 2; left -= frame) Frames::Run(frame);
    }
};

}

TEST(ScrollArea, follows_the_finger_and_runs_on) {
    List list;
    list.Drag({0, 100}, 5);
    const float released = list.Scrolled();
    EXPECT_NEAR(released, 100, 0.01f);
    // The finger moves 20 units before each frame of 0.02 seconds, about 1000 units a second. Half
    // of that is enough here.
    EXPECT_GT(list.area.Speed().y, 500);
    List::Run(3);
    EXPECT_GT(list.Scrolled(), released + 200);
    EXPECT_EQ(list.area.Speed().y, 0);
}

TEST(ScrollArea, stops_when_the_finger_rested_before_it_left) {
    List list;
    list.area.DragBegin({});
    PointerEvent event;
    event.position = {0, 100};
    list.area.Drag(event);
    // The finger stays down for 20 frames without a move, so no speed may be left when it is
    // lifted.
    List::Run(0.4);
    list.area.DragEnd(event);
    List::Run(1);
    EXPECT_NEAR(list.Scrolled(), 100, 1);
}

TEST(ScrollArea, a_fling_goes_as_far_in_long_frames_as_in_short_ones) {
    float ends[2];
    for (const int i : {0, 1}) {
        List list;
        list.area.SetSpeed({0, 900});
        // This is 300 frames of 0.01 seconds against 30 of 0.1. A slowdown applied per frame
        // instead of per second would give two very different ends.
        List::Run(3, i ? 0.1 : 0.01);
        ends[i] = list.Scrolled();
    }
    EXPECT_NEAR(ends[0], ends[1], 10);
    EXPECT_GT(ends[0], 400);
}

TEST(ScrollArea, gives_way_at_its_ends_and_comes_back) {
    for (const bool isFlung : {false, true}) {
        List list;
        if (isFlung) {
            // Without resistance this would go 800 units past the start in 0.04 seconds; the
            // limits below allow less than 150.
            list.area.SetSpeed({0, -20000});
        } else {
            list.area.DragBegin({});
            list.area.Drag({.position = {0, -200}});
        }
        List::Run(0.04);
        EXPECT_LT(list.Scrolled(), -50);
        EXPECT_GT(list.Scrolled(), -150);
        EXPECT_GT(list.area.Position().y, 1);
        list.area.DragEnd({});
        List::Run(1.5);
        EXPECT_EQ(list.Scrolled(), 0);
    }
}

// A long list has only as many rows as are seen: what leaves at the top comes again at the bottom.
TEST(ScrollArea, a_fling_goes_on_while_rows_change_their_places) {
    List list;
    list.area.SetSpeed({0, 800});
    for (int i = 0; i < 10; ++i) {
        List::Run(0.1);
        const glm::vec2 speed = list.area.Speed(), position = list.area.Position();
        EXPECT_GT(speed.y, 50);
        // The first row becomes the last child, as when a row is used again at the other end.
        list.content.Children()[0]->SetLast();
        // Once the number of rows also changes during the fling, from ten to nine.
        if (i == 5) list.content.Children()[0]->DestroyNow();
        list.area.SetPosition(position);
        list.area.SetSpeed(speed);
        EXPECT_NEAR(list.area.Position().y, position.y, 1e-4);
        List::Run(0.02);
        // Position falls on the way to the end, so a smaller value means that the fling went on.
        EXPECT_LT(list.area.Position().y, position.y);
    }
}

TEST(ScrollArea, a_list_that_gets_shorter_comes_back_to_its_end) {
    List list;
    list.area.SetPosition({0, 0});
    // 1000 units of rows less the 400 that are seen leave 600 to scroll.
    EXPECT_EQ(list.Scrolled(), 600);
    list.content.SetSize({100, 700});
    List::Run(1.5);
    EXPECT_EQ(list.Scrolled(), 300);
    list.content.SetSize({100, 200});
    List::Run(1.5);
    // Content shorter than the area rests at the start, not at 200 - 400 = -200.
    EXPECT_EQ(list.Scrolled(), 0);
}

TEST(ScrollArea, drags_across_a_list_belong_to_the_row_in_it_and_others_to_the_list) {
    List page;
    List row(&page.content, true);
    row.Drag({0, 100}, 5);
    EXPECT_NEAR(page.Scrolled(), 100, 0.01f);
    EXPECT_EQ(row.Scrolled(), 0);
    // Lets the page run out first, so that any later change of its place would come from the
    // second drag.
    List::Run(3);
    const float before = page.Scrolled();
    row.Drag({-100, 20}, 5);
    EXPECT_NEAR(row.Scrolled(), 100, 0.01f);
    EXPECT_EQ(page.Scrolled(), before);
}

TEST(ScrollArea, comes_to_rest_with_a_child_in_its_middle_if_asked) {
    List row(nullptr, true);
    row.area.snaps = true;
    row.Drag({-170, 0}, 20);
    List::Run(2);
    // 200 is half the width of the area. The middles of the children lie at 50, 150, 250 and so
    // on, so the remainder by 100 has to be 50.
    const float middle = row.Scrolled() + 200;
    EXPECT_NEAR(std::fmod(middle, 100.0f), 50, 0.01f);
    row.area.ScrollTo(row.content.Children()[6]);
    List::Run(2);
    // Child 6 reaches from 600 to 700. Its middle at 650 less half the area gives 450.
    EXPECT_NEAR(row.Scrolled(), 450, 0.01f);
}

TEST(ScrollArea, asks_for_no_memory_while_it_runs) {
    List list;
    List::Run(0.1);
    list.area.SetSpeed({0, 2000});
    List::Run(0.1);
    // Counting begins after some frames at rest and in motion, so what those ask for is left out.
    const Allocations allocations;
    List::Run(2);
    EXPECT_EQ(allocations.SinceThen(), 0);
}
