/*
 * Plays an Animator's states on a small dialog built from XML, and reads curves on their own.
 * States are asked for with Set, Fire or CrossFade, and the Animator takes them up in the next
 * frames, where its curves write positions, scales and fields and its calls write into the Probe's
 * diary. The expected numbers rest on frames of 0.1 seconds, of which the first plays a state at
 * time 0, so after n frames a state stands at (n - 1) / 10. The fixture builds a new dialog for
 * each test.
 */
#include "engine/scene/Animator.h"
#include "engine/draw/Color.h"
#include "engine/scene/Curve.h"
#include "tests/Allocations.h"
#include "tests/LogLines.h"
#include "tests/engine/scene/Probe.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Has one field of each kind a curve may move; the names given in Fields are those the curves ask
// for.
struct Lantern : Component {
    float brightness = 0;
    bool isLit = false;
    int steps = 0;
    Color color;

    void Fields(FieldList& f) override {
        f("brightness", brightness);
        f("isLit", isLit);
        f("steps", steps);
        f("color", color);
    }
};

struct AnimatorTest : testing::Test {
    // Has to stay the first member: the ones below are looked up in it, and members are
    // initialised in this order.
    SceneObject& object = MakeObject();
    Animator& animator = *object.Get<Animator>();
    SceneObject& card = *object.Find("card");
    Lantern& lantern = *card.Get<Lantern>();

    static SceneObject& MakeObject() {
        // Both classes must be known before Build meets their tags.
        Classes::AddForPanels<Lantern>("Lantern");
        Classes::AddForPanels<Animator>("Animator");
        return Build(R"xml(<object name="dialog">
            <Animator>
                <state name="Rest"/>
                <state name="Show" next="Shown">
                    <curve of="#card" value="scale" keys="0:0 1:2:Linear"/>
                    <curve of="#card" value="brightness" keys="0:1 1:0:Linear"/>
                    <curve of="#card" value="isLit" keys="0:false 0.5:true"/>
                    <curve of="#card" value="steps" keys="0:1 0.5:2 1:3"/>
                    <curve of="#card" value="color" keys="0:#000000 1:#FFFFFF:Linear"/>
                    <call at="0" action="#note.Write(begins)"/>
                    <call at="0.5" action="#note.Write(half)"/>
                </state>
                <state name="Shown"><call at="0.2" action="#note.Write(shown)"/></state>
                <state name="Slide"><curve value="position" keys="0:5,0,0 1:10,0,0:Linear"/></state>
                <state name="Spin" next="Spin"><curve value="angles" keys="0:0 1:0,0,90:Linear"/></state>
                <state name="Hide"><curve of="#card" value="active" keys="0:true 0.5:false"/></state>
            </Animator>
            <object name="card"><Lantern/></object>
            <object name="note"><Probe note="note"/></object>
        </object>)xml");
    }

    // The present state in each of the next frames.
    std::string States(int frames) {
        std::string states;
        for (int i = 0; i < frames; ++i) {
            RunFrames();
            states += (i ? " " : "") + animator.State();
        }
        return states;
    }
};

}

TEST_F(AnimatorTest, plays_a_state_with_its_curves_and_calls_and_goes_on) {
    EXPECT_EQ(animator.State(), "Rest");
    animator.Set("Show", true);
    // Set only notes the wish; the state changes with the next frame.
    EXPECT_EQ(animator.State(), "Rest");
    TakeDiary();
    RunFrames();
    EXPECT_EQ(animator.State(), "Show");
    EXPECT_EQ(animator.Length(), 1);
    EXPECT_EQ(card.Scale(), glm::vec3(0));
    EXPECT_THAT(TakeDiary(), HasSubstr("note.begins"));

    // Now at 0.4: the scale, from 0 to 2, is 0.8, the brightness, from 1 to 0, is 0.6, and the
    // keys at 0.5 are still ahead. Two frames on, at 0.6, they have been passed.
    RunFrames(4);
    EXPECT_NEAR(card.Scale().y, 0.8, 1e-5);
    EXPECT_NEAR(lantern.brightness, 0.6, 1e-5);
    EXPECT_NEAR(lantern.color.g, 0.4, 1e-5);
    EXPECT_FALSE(lantern.isLit);
    EXPECT_EQ(lantern.steps, 1);
    RunFrames(2);
    EXPECT_TRUE(lantern.isLit);
    EXPECT_EQ(lantern.steps, 2);
    EXPECT_THAT(TakeDiary(), HasSubstr("note.half"));

    // Time reaches 1.1, past the length of 1, so the Animator has gone on to the state named by
    // next, leaving the values at their last keys.
    RunFrames(5);
    EXPECT_EQ(animator.State(), "Shown");
    EXPECT_EQ(card.Scale(), glm::vec3(2));
    EXPECT_EQ(lantern.steps, 3);
    card.SetScale(7); // at the end of its curves others may move it
    RunFrames(3);
    EXPECT_EQ(card.Scale(), glm::vec3(7));
    EXPECT_THAT(TakeDiary(), HasSubstr("note.shown"));
}

TEST_F(AnimatorTest, takes_what_it_is_asked_for_one_a_frame) {
    struct Case {
        std::function<void()> ask;
        const char* states;
    };
    // Wishes wait in line and each frame takes one, after which the last state stays. Set with
    // false takes a waiting state out again, so Show is skipped in the third case.
    const Case cases[] = {
        {[] {}, "Rest Rest"},
        {[&] { animator.Set("Show", true), animator.Set("Hide", true); }, "Show Hide Hide"},
        {[&] { animator.Set("Show", true), animator.Set("Hide", true), animator.Set("Show", false); },
         "Hide Hide"},
        {[&] { animator.Set("Show", true), animator.Set("Hide", true), animator.Set("Show", true); },
         "Show Hide Show"},
        {[&] { animator.Fire("Slide"), animator.Fire("Slide"), animator.Set("Hide", false); }, "Slide Slide"},
        {[&] { animator.CrossFade("Spin", 0), animator.Fire("Hide"); }, "Spin Hide"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.states);
        // Switching the object off and on brings the Animator back to its first state, with
        // nothing left over from the case before.
        object.SetActive(false);
        object.SetActive(true);
        EXPECT_EQ(animator.State(), "Rest");
        c.ask();
        // One frame for each name: "Show Hide Hide" has two spaces, so three frames.
        EXPECT_EQ(States(1 + static_cast<int>(std::ranges::count(std::string_view(c.states), ' '))),
                  c.states);
    }
}

TEST_F(AnimatorTest, set_again_goes_on_and_fired_again_begins_anew) {
    animator.Set("Slide", true);
    // The fourth frame is at 0.3, and 5 + 0.3 * 5 is 6.5. Set again lets it run on to 0.4 and 7,
    // while Fire puts it back to time 0 and 5.
    RunFrames(4);
    EXPECT_NEAR(object.Position().x, 6.5, 1e-4);
    animator.Set("Slide", true);
    RunFrames();
    EXPECT_NEAR(object.Position().x, 7, 1e-4);
    animator.Fire("Slide");
    RunFrames();
    EXPECT_EQ(object.Position().x, 5);
}

TEST_F(AnimatorTest, cross_fades_from_what_is_there) {
    object.SetPosition({0, 20, 0});
    animator.CrossFade("Slide", 0.4f);
    RunFrames();
    // The fade has begun with no weight yet, so nothing has moved, and until it is over State
    // still names the old state.
    EXPECT_EQ(object.Position(), glm::vec3(0, 20, 0));
    EXPECT_EQ(animator.State(), "Rest");
    EXPECT_EQ(animator.Length(), 0);
    RunFrames(2);
    // At 0.2 the fade of 0.4 is half done, while Slide itself has already played to 6.
    EXPECT_NEAR(object.Position().x, 3, 1e-4); // halfway between 0 and 6
    EXPECT_NEAR(object.Position().y, 10, 1e-4);
    RunFrames(2);
    EXPECT_EQ(animator.State(), "Slide");
    EXPECT_NEAR(object.Position().x, 7, 1e-4);
    EXPECT_EQ(object.Position().y, 0);
}

TEST_F(AnimatorTest, keeps_time_by_its_speed_and_repeats_what_leads_to_itself) {
    animator.speed = 2;
    animator.Set("Spin", true);
    RunFrames(4);
    // 0.3 seconds at double speed are 0.6 of the turn of 90 degrees. Four frames later it is 1.4,
    // which is 0.4 into the second round, or 36 degrees.
    EXPECT_NEAR(object.Angles().z, 54, 1e-3);
    RunFrames(4);
    EXPECT_NEAR(object.Angles().z, 36, 1e-3);
    // In the state's own time, untouched by the speed.
    EXPECT_EQ(animator.LengthOf("Spin"), 1);

    // Time stands still while it is off: the one frame after adds 0.2 to the 0.4 and gives 54,
    // whatever the three frames between.
    animator.SetOn(false);
    RunFrames(3);
    EXPECT_NEAR(object.Angles().z, 36, 1e-3);
    animator.SetOn(true);
    RunFrames();
    EXPECT_NEAR(object.Angles().z, 54, 1e-3);
}

TEST_F(AnimatorTest, can_switch_its_own_object_off_and_forgets_all_then) {
    SceneObject& other = Build(R"(<object name="sign"><Animator><state name="Blink"/>
        <state name="Gone"><curve value="active" keys="0:false"/><curve value="scale" keys="0:5"/></state></Animator></object>)");
    Animator& sign = *other.Get<Animator>();
    sign.Set("Gone", true);
    sign.Set("Blink", true);
    // Gone switches the object off in its first frame. Were it still playing after SetActive, it
    // would do so again.
    RunFrames(2);
    EXPECT_FALSE(other.IsActive());
    other.SetActive(true);
    RunFrames();
    EXPECT_EQ(sign.State(), "Blink");
    EXPECT_TRUE(other.IsActive());
}

TEST_F(AnimatorTest, works_on_the_copy_in_a_copy) {
    SceneObject& copy = object.Copy();
    copy.Get<Animator>()->Set("Show", true);
    RunFrames(3);
    // After three frames, at 0.2, the copy's own card is at 0.4, so "#card" is looked up within
    // the copy.
    EXPECT_NEAR(copy.Find("card")->Scale().x, 0.4, 1e-5);
    EXPECT_EQ(card.Scale(), glm::vec3(1));
}

TEST_F(AnimatorTest, tells_of_states_and_values_that_are_missing) {
    Log::SetConsole(false);
    const LogLines log;
    animator.Set("Dance", true);
    // Adds no line to the log: the one about "Dance" comes from the call before.
    animator.Set("Dance", false);
    Build(
        R"(<object name="odd"><Animator><state name="A"><curve value="taste" keys="0:1"/></state></Animator></object>)");
    RunFrames(2);
    EXPECT_THAT(log.lines, ElementsAre("dialog Animator: there is no state \"Dance\"",
                                       "odd Animator: \"odd\" has no \"taste\" to animate"));
}

TEST_F(AnimatorTest, costs_no_memory_while_it_plays) {
    // Room for the diary beforehand, or the Probe's own writing would count as memory. The 20
    // frames below play Show through once before the counting starts.
    Probe::diary.reserve(10'000);
    animator.Set("Show", true);
    RunFrames(20);
    const Allocations allocations;
    animator.Set("Show", true);
    RunFrames(15);
    animator.Set("Spin", true);
    RunFrames(15);
    EXPECT_EQ(allocations.SinceThen(), 0);
}

TEST(Curve, is_read_from_its_keys) {
    struct Case {
        const char* text;
        float time;
        glm::vec4 value;
    };
    // Before the first key and after the last the curve holds their values. Two keys at one time
    // make a jump, and at that moment the later one counts, hence 5. A single number fills all
    // four parts, missing parts of a list are 0, and a colour has 1 as its fourth.
    const Case cases[] = {
        {"0:2", 5, glm::vec4(2)},
        {"1:2 3:6", 0, glm::vec4(2)},
        {"1:2 3:6", 2, glm::vec4(4)},
        {"1:2 3:6", 9, glm::vec4(6)},
        {"0:0 1:8:Linear", 0.25f, glm::vec4(2)},
        {"0:0 1:1:InQuad", 0.5f, glm::vec4(0.25f)},
        {"0:0 1:1 1:5 2:5", 1, glm::vec4(5)},
        {"0:1,2 1:3,-4:Linear", 0.5f, {2, -1, 0, 0}},
        {"0:#FF0000 1:#0000FF:Linear", 0.5f, {0.5f, 0, 0.5f, 1}},
        {"", 1, glm::vec4(0)},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.text);
        const Curve curve(c.text);
        EXPECT_NEAR(glm::distance(curve.AllAt(c.time), c.value), 0, 1e-5);
        EXPECT_EQ(PrintValue(curve), c.text);
    }
    // In turn: no value, a time that is no number, an empty value, an unknown easing, times that
    // run backwards, five parts, and an empty part.
    for (const char* wrong : {"1", "a:1", "0:", "0:1:Sideways", "1:1 0:2", "0:1,2,3,4,5", "0:1,,2"}) {
        EXPECT_THROW(Curve{wrong}, std::invalid_argument) << wrong;
    }
}

TEST(Curve, goes_smoothly_through_its_keys_and_never_beyond_them) {
    const Curve curve("0:0 1:1 2:5 3:5 4:2");
    float before = 0, slopeBefore = 0;
    for (float t = 0.01f; t < 4; t += 0.01f) {
        const float now = curve.At(t), slope = (now - before) / 0.01f;
        EXPECT_LE(now, 5.0001f);
        // The slope may change little from one step of 0.01 to the next, so a corner at a key
        // would fail here, as would a steep start, since slopeBefore begins at 0.
        EXPECT_NEAR(slope, slopeBefore, 0.3f) << t;
        // The keys rise up to 2, so the curve must not dip on the way there.
        if (t < 2) EXPECT_GE(now, before);
        before = now;
        slopeBefore = slope;
    }
}
