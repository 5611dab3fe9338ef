/*
 * Plays presses, moves and releases at a small scene and compares what its objects hear, word for
 * word and in order. Components write their events into one shared text, which Heard() hands out
 * and empties after running a frame, so each comparison covers what came since the last one. Rows
 * know taps but no drags, their parent list knows drags but no taps, and the tile knows both,
 * which shows where an event goes when the object hit doesn't take it. Later tests add cards that
 * hold taps back and a cover that fades, to check when a tap waits, is let go or is carried out.
 */
#include "engine/input/Pointer.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/HitBox.h"
#include "engine/input/TapBarrier.h"
#include "engine/scene/Frames.h"
#include "engine/ui/GroupOpacity.h"

#include <functional>
#include <gtest/gtest.h>

namespace {

// Shared by all components, so that the order between different objects shows too. The fixture
// clears it for each test.
std::string heard;

// Writes down what it hears.
struct Diary : Component {
    // An entry is the event, the name of the object and a comma, as in "down a, ". The expected
    // texts therefore end in a comma and a space.
    void Write(std::string_view what) { heard += std::string(what) + " " + Object().name + ", "; }
};

struct Row : Diary, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit {
    std::function<void()> onDown;
    std::function<void()> onClick;

    void PointerDown(const PointerEvent&) override {
        Write("down");
        // Runs after the entry is written, so "down" stands in the log even where the callback
        // destroys the row or switches it off.
        if (onDown) onDown();
    }
    void PointerUp(const PointerEvent&) override { Write("up"); }
    void PointerClick(const PointerEvent&) override {
        Write("click");
        if (onClick) onClick();
    }
    void PointerEnter(const PointerEvent&) override { Write("enter"); }
    void PointerExit(const PointerEvent&) override { Write("exit"); }
};

struct List : Diary, IDragBegin, IDrag, IDragEnd, IDragCatch {
    bool runs = false;
    glm::vec2 way{0};

    void DragBegin(const PointerEvent&) override { Write("begin"); }
    // Adds up the steps without writing them down: the log shows where a drag begins and ends, the
    // sum how far it went.
    void Drag(const PointerEvent& event) override { way += event.change; }
    void DragEnd(const PointerEvent&) override { Write("end"); }
    // True makes a press begin a drag at once, without any movement.
    bool CatchesDrag(const PointerEvent&) override { return runs; }
};

struct Tile : Row, IDragBegin, IDrag, IDragEnd {
    void DragBegin(const PointerEvent&) override { Write("begin"); }
    // Silent, so that the log doesn't depend on how many steps a drag is told in.
    void Drag(const PointerEvent&) override {}
    void DragEnd(const PointerEvent&) override { Write("end"); }
};

// A card that comes: it is seen, but cannot be used yet.
struct Card : Row, ITapBarrier {
    bool isComing = true;

    // While true, a tap on the card is not finished: it hears "down", and "up" and "click" have to
    // wait.
    bool IsInWayOf(const SceneObject&) const override { return isComing; }
};

// With boxes of 100 by 100 these places don't touch: a covers x from 50 to 150, b from 250 to 350,
// the tile from 750 to 850.
constexpr glm::vec2 first{100, 500}, second{300, 500}, tilePlace{800, 500}, nothing{1500, 500};

// Two rows in a list, and a tile. A unit of the world is a pixel of the screen.
struct PointerTest : testing::Test {
    // Declared before the rows, which take it as their parent while the members are set up. It has
    // no hit box of its own, so fingers reach it only through its rows.
    Ref<List> list = &SceneObject::New("list").Add<List>();
    Ref<Row> a = &New<Row>("a", first, &list->Object());
    Ref<Row> b = &New<Row>("b", second, &list->Object());
    Ref<Tile> tile = &New<Tile>("tile", tilePlace);

    PointerTest() {
        Screen::SetSize({1920, 1080});
        SceneObject& eye = SceneObject::New("camera");
        eye.SetPosition({960, 540, -50});
        // A flat view 1080 high on a screen 1080 high, with the camera above (960, 540), makes
        // places in the world and points on the screen the same numbers. The camera stands at z =
        // -50, so a smaller z is nearer to it.
        eye.Add<Camera>().flatHeight = 1080;
        heard.clear();
    }

    template<class T>
    static T& New(const char* name, glm::vec2 place, Ref<SceneObject> parent = nullptr) {
        SceneObject& object = SceneObject::New(name, parent);
        object.SetPosition({place, 0});
        object.Add<HitBox>().size = {100, 100, 10};
        return object.Add<T>();
    }

    static std::string Heard() {
        Frames::Run(0.02);
        // Takes the text and leaves an empty one, so the next call tells only what is new.
        return std::exchange(heard, {});
    }
};

}

TEST_F(PointerTest, tells_of_every_gesture_in_order) {
    using Gesture = void (*)();
    struct Case {
        const char* what;
        Gesture gesture;
        const char* expected;
    };
    // A shift of 10 both ways, about 14 pixels, is still a tap, while one of 40 both ways is a
    // drag. The tile's drag has no Move at all: the release itself is far enough to begin it and
    // then end it. A row that loses its press to the list hears "up" but no "click", and b,
    // entered on the way, hears no "down".
    const Case cases[] = {
        {"a tap", [] { Pointer::Press(0, first), Pointer::Release(0, first + 3.0f); },
         "enter a, down a, up a, click a, exit a, "},
        {"a press that leaves and comes back without a drag",
         [] { Pointer::Press(0, first), Pointer::Move(0, first + 10.0f), Pointer::Release(0, first); },
         "enter a, down a, up a, click a, exit a, "},
        {"a drag of what takes it itself",
         [] { Pointer::Press(0, tilePlace), Pointer::Release(0, tilePlace + 40.0f); },
         "enter tile, down tile, begin tile, up tile, end tile, exit tile, "},
        {"a drag of the list lets the row go",
         [] { Pointer::Press(0, first), Pointer::Move(0, second), Pointer::Release(0, second); },
         "enter a, down a, exit a, enter b, up a, begin list, end list, exit b, "},
        {"a cancelled press", [] { Pointer::Press(0, first), Pointer::Cancel(0); },
         "enter a, down a, up a, exit a, "},
        {"a press beside everything", [] { Pointer::Press(0, nothing), Pointer::Release(0, first); },
         "enter a, exit a, "},
        {"two fingers",
         [] {
             Pointer::Press(0, first), Pointer::Press(1, second);
             Pointer::Release(0, first), Pointer::Release(1, second);
         },
         "enter a, down a, enter b, down b, up a, click a, exit a, up b, click b, exit b, "},
    };
    for (const Case& each : cases) {
        each.gesture();
        EXPECT_EQ(Heard(), each.expected) << each.what;
    }
    // Of all these gestures only one drags the list. The full 200 pixels count, including those
    // before the drag was recognised.
    EXPECT_EQ(list->way, second - first);
}

TEST_F(PointerTest, ignores_a_second_finger_where_asked) {
    Pointer::SetSeveralFingers(false);
    Pointer::Press(0, first);
    // Finger 1 is passed over while finger 0 is down. Once that one is up, finger 1 is as good as
    // any, as the last press shows.
    Pointer::Press(1, second);
    Pointer::Release(1, second);
    Pointer::Release(0, first);
    EXPECT_EQ(Heard(), "enter a, down a, up a, click a, exit a, ");
    Pointer::Press(1, second);
    EXPECT_EQ(Heard(), "enter b, down b, ");
}

TEST_F(PointerTest, a_running_list_is_caught_and_its_rows_are_not_pressed) {
    list->runs = true;
    // The list takes the press as the beginning of a drag. The row is only entered and left, so
    // stopping a running list can't click what happens to pass under the finger.
    Pointer::Press(0, first);
    Pointer::Release(0, first);
    EXPECT_EQ(Heard(), "enter a, begin list, end list, exit a, ");
}

TEST_F(PointerTest, what_has_begun_ends_whatever_becomes_of_what_lies_under_the_finger) {
    Ref<SceneObject> cover;
    const auto putCover = [&] {
        // The cover takes no events itself, so a press on it goes to its parent, the tile. That
        // lets the object under the finger change while the one that was pressed stays.
        cover = &SceneObject::New("cover", &tile->Object());
        cover->SetPosition({tilePlace, -10});
        cover->Add<HitBox>().size = {100, 100, 1};
    };
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"gone", [&] { cover->Destroy(); }},
        {"hidden", [&] { cover->SetActive(false); }},
        {"now part of something else", [&] { cover->SetParent(&list->Object()); }},
        {"covered",
         [&] {
             // Nearer to the camera than the cover at -10, so from now on the finger is over
             // another row, which must not take over the press.
             New<Row>("other", tilePlace).Object().SetPosition({tilePlace, -20});
         }},
    };
    for (const auto& [what, happens] : cases) {
        putCover();
        Pointer::Press(0, tilePlace);
        EXPECT_EQ(Heard(), "enter tile, down tile, ") << what;
        happens();
        Pointer::Move(0, tilePlace + 200.0f);
        // Only the end is compared, because what is entered or left before the drag may differ
        // from case to case.
        EXPECT_TRUE(Heard().ends_with("begin tile, ")) << what;
        Pointer::Release(0, tilePlace + 200.0f);
        EXPECT_EQ(Heard(), "up tile, end tile, ") << what;
        // In the first case the cover is already destroyed and the Ref is empty.
        if (cover) cover->DestroyNow();
    }
}

TEST_F(PointerTest, a_second_finger_does_not_drag_what_the_first_one_drags) {
    const glm::vec2 up(0, 200);
    // Both rows belong to the same list. The first finger begins its drag, so when the second
    // moves as far, b loses its press but the list hears no second "begin".
    for (const int finger : {0, 1}) {
        Pointer::Press(finger, finger == 0 ? first : second);
        Pointer::Move(finger, (finger == 0 ? first : second) + up);
    }
    EXPECT_EQ(Heard(), "enter a, down a, exit a, up a, begin list, enter b, down b, exit b, up b, ");
    // Coming back to b doesn't revive the press: it is entered and left, without "up" or "click".
    Pointer::Move(1, second);
    Pointer::Release(1, second);
    EXPECT_EQ(Heard(), "enter b, exit b, ");
    EXPECT_EQ(list->way, up);
    // The drag belongs to finger 0 and ends with it, not when finger 1 goes up.
    Pointer::Release(0, first + up);
    EXPECT_EQ(Heard(), "end list, ");
}

TEST_F(PointerTest, what_is_off_or_gone_under_the_finger_hears_no_more_than_the_end) {
    // What is destroyed hears nothing further, not even "up" or "exit".
    a->onDown = [this] { a->Object().Destroy(); };
    Pointer::Press(0, first);
    EXPECT_EQ(Heard(), "enter a, down a, ");
    Pointer::Release(0, first);
    EXPECT_EQ(Heard(), "");

    // What is merely switched off still hears "exit" and "up", so it can put itself back, but no
    // "click".
    b->onDown = [this] { b->SetOn(false); };
    Pointer::Press(0, second);
    Pointer::Release(0, second);
    EXPECT_EQ(Heard(), "enter b, down b, exit b, up b, ");

    Pointer::Press(0, tilePlace);
    Pointer::Move(0, tilePlace + 40.0f);
    EXPECT_EQ(Heard(), "enter tile, down tile, begin tile, ");
    // The same holds for a drag: a tile that is hidden halfway still hears "end".
    tile->Object().SetActive(false);
    Pointer::Release(0, tilePlace);
    EXPECT_EQ(Heard(), "exit tile, up tile, end tile, ");
}

TEST_F(PointerTest, input_that_is_off_lets_go_and_hears_nothing) {
    // Input goes off in the middle of a click. The row clicked still hears its "exit", finger 1
    // lets go of b without a click, and the press on the tile that follows is not heard.
    a->onClick = [] { Pointer::SetInputOn(false); };
    Pointer::Press(1, second);
    Pointer::Press(0, first);
    Pointer::Release(0, first);
    Pointer::Press(0, tilePlace);
    EXPECT_EQ(Heard(), "enter b, down b, enter a, down a, up a, click a, exit a, up b, exit b, ");
    Pointer::Press(0, first);
    EXPECT_EQ(Heard(), "");
    Pointer::SetInputOn(true);
    // The press of finger 1 was ended when input went off, so its late release must not click b.
    Pointer::Release(1, second); // it went down before
    EXPECT_EQ(Heard(), "");
    Pointer::Press(0, tilePlace);
    EXPECT_EQ(Heard(), "enter tile, down tile, ");
}

TEST_F(PointerTest, the_last_tap_on_what_still_comes_is_carried_out_once_it_is_there) {
    constexpr glm::vec2 cardPlace{1000, 500};
    Card& card = New<Card>("card", cardPlace);
    const auto tap = [](glm::vec2 place) { Pointer::Press(0, place), Pointer::Release(0, place); };
    // A tap on a card that is still coming stops after "down". The rest is either the full end
    // with a click or, where the tap is dropped, "up" and "exit" alone.
    const std::string pressed = "enter card, down card, ", letGo = "up card, exit card, ";
    const struct {
        const char* meanwhile;
        std::function<void()> happens;
        std::string heard, heardAtLast;
    } cases[] = {
        {"nothing", [] {}, "", "up card, click card, exit card, "},
        {"a tap beside it", [&] { tap(nothing); }, letGo, ""},
        {"another tap on it", [&] { tap(cardPlace); }, letGo + pressed, "up card, click card, exit card, "},
        {"it is for something else now", [&] { ForgetTapOn(card.Object()); }, letGo, ""},
        {"it goes again", [&] { GroupOpacity::Of(card.Object()).isInteractive = false; }, letGo, ""},
    };
    for (const auto& each : cases) {
        // The round before has left isComing false, so the card must be set back before it is
        // tapped.
        GroupOpacity::Of(card.Object()).isInteractive = card.isComing = true;
        tap(cardPlace);
        EXPECT_EQ(Heard(), pressed) << each.meanwhile;
        each.happens();
        EXPECT_EQ(Heard(), each.heard) << each.meanwhile;
        // The barrier falls here, and the next frame carries out a tap that is still kept.
        card.isComing = false;
        EXPECT_EQ(Heard(), each.heardAtLast) << each.meanwhile;
    }
}

TEST_F(PointerTest, the_second_of_two_quick_taps_on_what_leads_away_does_nothing) {
    constexpr glm::vec2 cardPlace{1000, 500};
    Card& card = New<Card>("card", cardPlace);
    card.isComing = false;
    // The click itself puts the barrier up, like a button that leads away. The second tap then
    // meets a coming card but, unlike in the test before, is not kept for later.
    card.onClick = [&] { card.isComing = true; };
    for (int i = 0; i < 2; ++i) {
        for (const char* const expected : {"enter card, down card, up card, click card, exit card, ",
                                           "enter card, down card, up card, exit card, "}) {
            Pointer::Press(0, cardPlace), Pointer::Release(0, cardPlace);
            EXPECT_EQ(Heard(), expected);
        }
        card.isComing = false;
        // Nothing comes after the barrier has fallen, so the second tap was dropped and not put
        // off. The second round shows that the card can then be clicked again.
        EXPECT_EQ(Heard(), "");
    }
}

TEST_F(PointerTest, the_second_half_of_a_double_tap_does_nothing_to_what_has_come_under_the_finger) {
    const auto tap = [](glm::vec2 place) { Pointer::Press(0, place), Pointer::Release(0, place); };
    const struct {
        const char* what;
        double seconds; // between the two
        glm::vec2 place;
        bool isSame, isClick;
    } cases[] = {
        {"at once", 0.06, first, false, false},
        {"a little later", 0.36, first, false, false},
        {"a little beside", 0.2, first + 25.0f, false, false},
        {"the same row again", 0.2, first, true, true},
        {"later", 0.42, first, false, true},
        {"elsewhere", 0.1, second, false, true},
    };
    for (const auto& each : cases) {
        Card& later = New<Card>("later", each.place);
        later.Object().SetActive(false);
        // In front of the rows at z = 0, so once it is switched on it takes the second tap.
        later.Object().SetPosition({each.place, -20});
        tap(first);
        Frames::Run(0.02);
        later.Object().SetActive(!each.isSame);
        Frames::Run(each.seconds - 0.02);
        // Empties the log of the first tap. It runs one more frame of 0.02, so 0.36 comes to 0.38
        // seconds and 0.42 to 0.44.
        Heard();
        for (const bool isComing : {true, false}) {
            later.isComing = isComing;
            if (isComing) tap(each.place);
            const bool isClick = Heard().find("click") != std::string::npos;
            // On the same row the click comes with the tap, in the first round. On the new card it
            // has to wait until the card is no longer coming, so it belongs to the second round. A
            // dropped tap clicks in neither.
            EXPECT_EQ(isClick, each.isClick && isComing == each.isSame) << each.what << isComing;
        }
        later.Object().DestroyNow();
        // Long enough that the first tap of the next case isn't taken for the second half of this
        // one.
        Frames::Run(1);
    }
}

TEST_F(PointerTest, a_tap_through_a_cover_that_is_almost_gone_waits_for_the_rest) {
    // At (10, 410), outside the box of a, and not coming, so only the cover can hold the tap back.
    New<Card>("card", first - 90.0f).isComing = false;
    GroupOpacity& cover = GroupOpacity::Of(SceneObject::New("cover"));
    const PointerEvent tap{.position = first - 90.0f};
    const auto fade = [&](float opacity) {
        cover.opacity = opacity;
        return Heard();
    };
    Pointer::Press(0, nothing), Pointer::Release(0, nothing);
    fade(0.6f);
    // At 0.6 the cover still hides too much and the tap is not taken: the next frame is silent.
    // The same call at 0.4 gets the press through to the card, and the click follows when the
    // opacity is 0.
    KeepTapBehind(cover, tap);
    EXPECT_EQ(fade(0.4f), "");
    KeepTapBehind(cover, tap);
    EXPECT_EQ(fade(0.1f), "enter card, down card, ");
    EXPECT_EQ(fade(0), "up card, click card, exit card, ");

    fade(0.4f);
    KeepTapBehind(cover, tap);
    // The press has already gone through, so it has to be ended with "up" and "exit", but no click
    // may follow.
    EXPECT_EQ(fade(0.7f), "enter card, down card, up card, exit card, ") << "it covers all again";
    EXPECT_EQ(fade(0), "");
}

TEST_F(PointerTest, events_can_be_made_and_handed_on) {
    // The row has no DragBegin, so the event climbs to its parent, the list. The result tells
    // whether anybody took it: the click sent to the list finds no taker.
    EXPECT_TRUE(Pointer::Send(&a->Object(), &IDragBegin::DragBegin, {}));
    EXPECT_TRUE(Pointer::Send(&tile->Object(), &IPointerClick::PointerClick, {}));
    EXPECT_FALSE(Pointer::Send(&list->Object(), &IPointerClick::PointerClick, {}));
    // Read without running a frame, since Send delivers within the call.
    EXPECT_EQ(heard, "begin list, click tile, ");
}
