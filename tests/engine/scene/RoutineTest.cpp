/*
 * Runs the routines of a component frame by frame and compares what they write with what is
 * expected. Walker's routines add short signs to its trace, and Next empties the trace, runs one
 * frame and returns what came in. Start runs a routine up to its first wait, so signs from before
 * that wait are in the trace already and are lost with the next call of Next. The tests move time
 * themselves, 0.1 seconds a frame by default, so waits come down to counting frames.
 */
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Clock.h"
#include "tests/Allocations.h"
#include "tests/LogLines.h"
#include "tests/engine/scene/Probe.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::HasSubstr;

// What may not be a routine: its arguments could be gone after a wait.
static_assert(routines::isRoutineSignature<>);
// A reference may come first, for the component that owns the routine. What follows is held by
// value or by a Ref, which can be asked after a wait.
static_assert(routines::isRoutineSignature<Probe&, int, std::string, Ref<Probe>>);
static_assert(routines::isRoutineSignature<const Probe&>);
static_assert(!routines::isRoutineSignature<const std::string&>);
static_assert(!routines::isRoutineSignature<Probe&, std::string&&>);
static_assert(!routines::isRoutineSignature<std::string_view>);
static_assert(!routines::isRoutineSignature<Probe&, const std::string_view>);
static_assert(!routines::isRoutineSignature<Probe&, Probe&>);
// The captures of a lambda live in the lambda itself, not in the coroutine, and could be gone
// after a wait.
static_assert([] {
    const auto lambda = [] {};
    return !routines::isRoutineSignature<decltype(lambda)&>;
}());

namespace {

struct Walker : Component {
    std::string trace;
    AsyncResult<int> answer;
    Handle present;
    double seen = 0;

    // Writes the step before each wait and the dot after the last: Count(2) gives 0 when started,
    // then 1, then the dot. Count(0) never waits, so it has ended when Start returns.
    Routine Count(int steps) {
        for (int i = 0; i < steps; ++i) {
            trace += std::to_string(i);
            co_await NextFrame();
        }
        trace += '.';
    }
    Routine Waits(double seconds) {
        co_await Seconds(seconds);
        trace += '.';
    }
    Routine WaitsReally(double seconds) {
        co_await RealSeconds(seconds);
        trace += '.';
    }
    RoutineOf<int> Answers(int number) {
        co_await NextFrame();
        co_return number;
    }
    Routine Asks() {
        trace += std::to_string(co_await Answers(4));
        trace += std::to_string(co_await Start(Answers(2)));
    }
    Routine AsksFor(HandleOf<int> other) { trace += std::to_string(co_await other); }
    Routine WaitsForAnswer() { trace += std::to_string(co_await answer); }
    Routine Follows(Handle other) {
        co_await other;
        trace += '.';
    }
    Routine Throws() {
        co_await NextFrame();
        throw std::runtime_error("stumbled");
    }
    Routine AwaitsThrowing(bool isStarted) {
        trace += '1';
        try {
            // Awaited directly, the error of Throws comes out here and skips the 2. Started on its
            // own, it ends in the log, and this routine goes on to write the 2.
            isStarted ? co_await Start(Throws()) : co_await Throws();
            trace += '2';
        } catch (const std::runtime_error& error) {
            trace += error.what();
        }
        co_await NextFrame();
        trace += '.';
    }
    // Each question adds one to seen. Until says yes at 2, then While asks with 3 and 4 and ends
    // at 5, which makes uuwww and the dot.
    Routine WaitsWhileAsked() {
        co_await Until([this] { return trace += 'u', ++seen == 2; });
        co_await While([this] { return trace += 'w', ++seen < 5; });
        trace += '.';
    }
    Routine WaitsForBroken() {
        try {
            co_await Until([]() -> bool { throw std::runtime_error("no condition"); });
        } catch (const std::runtime_error& error) {
            trace += error.what();
        }
    }
    Routine Restarts() {
        co_await NextFrame();
        // Stops this routine as well, but its step runs on to the next wait. The Count started
        // after this line is not touched.
        StopAllRoutines();
        present = Start(Count(2));
        trace += '!';
        co_await NextFrame();
        trace += "never";
    }
    Routine StopsWhileAsked() {
        co_await Until([this] { return StopAllRoutines(), true; });
        trace += "never";
    }
    Routine DestroysItself() {
        co_await NextFrame();
        Object().DestroyNow();
        trace += 'd';
        co_await NextFrame();
        trace += "never";
    }
    Routine SeesTheEnd() {
        co_await EndOfFrame();
        trace += 'e';
        co_await EndOfFrame();
        trace += 'e';
    }
    // The wait stands in the head of the loop, so each round adds Delta first. With 0 seconds it
    // still waits for the next frame.
    Routine Endless(float seconds) {
        for (;; co_await Seconds(seconds)) seen += Clock::Delta();
    }
    void Call(std::string word) { trace += word; }
};

struct RoutineTest : testing::Test {
    SceneObject& object = SceneObject::New("path");
    Walker& walker = object.Add<Walker>();

    RoutineTest() { Log::SetConsole(false); }

    // What it has done in one more frame.
    std::string Next(double seconds = 0.1) {
        walker.trace.clear();
        RunFrames(1, seconds);
        return walker.trace;
    }
};

// Belongs to no component, so it takes a Ref and asks it in each round. The counter is shared, as
// the test reads it when the walker is gone.
Routine Free(Ref<Walker> walker, std::shared_ptr<int> steps) {
    for (;; co_await NextFrame()) {
        ++*steps;
        if (!walker) co_return;
    }
}

}

TEST_F(RoutineTest, runs_at_once_to_its_first_wait) {
    const Handle steps = walker.Start(walker.Count(2));
    EXPECT_EQ(walker.trace, "0");
    EXPECT_TRUE(steps);
    EXPECT_FALSE(walker.Start(walker.Count(0)));
    EXPECT_EQ(Next(), "1");
    EXPECT_EQ(Next(), ".");
    EXPECT_FALSE(steps);
    walker.Stop(steps);
    walker.Stop(Handle());
    EXPECT_EQ(Next(), "");
}

TEST_F(RoutineTest, waits_as_long_as_it_says) {
    struct Case {
        double seconds;
        float scale;
        int frames, realFrames;
    };
    // Zero and negative seconds still take one frame. 0.3f is slightly more than 0.3 as a double,
    // yet three frames of 0.1 must do. At scale 2 a second passes in 5 frames, while RealSeconds
    // does not heed the scale and needs 10.
    for (const Case& c : {Case{0, 1, 1, 1}, {-1, 1, 1, 1}, {0.3f, 1, 3, 3}, {1, 1, 10, 10}, {1, 2, 5, 10}}) {
        SCOPED_TRACE(c.seconds);
        const auto count = [&](Routine routine) {
            int frames = 0;
            for (const Handle handle = walker.Start(std::move(routine)); handle; ++frames) RunFrames();
            return frames;
        };
        Clock::SetScale(c.scale);
        EXPECT_EQ(count(walker.Waits(c.seconds)), c.frames);
        EXPECT_EQ(count(walker.WaitsReally(c.seconds)), c.realFrames);
    }
    Clock::SetScale(0);
    const Handle waits = walker.Start(walker.Waits(0.1));
    RunFrames(100);
    EXPECT_TRUE(waits);
}

TEST_F(RoutineTest, asks_for_its_condition_once_a_frame) {
    walker.Start(walker.WaitsWhileAsked());
    EXPECT_EQ(walker.trace, "");
    std::string asked;
    for (int i = 0; i < 6; ++i) asked += Next();
    EXPECT_EQ(asked, "uuwww.");
}

TEST_F(RoutineTest, gives_its_result_to_who_awaits_it) {
    walker.Start(walker.Asks());
    EXPECT_EQ(Next(), "4");
    EXPECT_EQ(Next(), "2");

    const HandleOf<int> stopped = walker.Start(walker.Answers(3));
    // Who awaits a stopped routine is not left hanging: it goes on in the next frame with 0 as the
    // result.
    walker.Start(walker.AsksFor(stopped));
    walker.trace.clear();
    walker.Stop(stopped);
    EXPECT_EQ(walker.trace, ""); // not inside the call that stopped it
    EXPECT_EQ(Next(), "0");
}

TEST_F(RoutineTest, waits_for_an_answer_until_it_is_there_or_cancelled) {
    walker.Start(walker.WaitsForAnswer());
    EXPECT_EQ(Next(), "");
    // The first Complete counts. The second and the Cancel come too late to change the 5.
    walker.answer.Complete(5);
    walker.answer.Complete(6);
    walker.answer.Cancel();
    EXPECT_EQ(Next(), "5");
    EXPECT_TRUE(walker.answer.IsDone());

    walker.answer = {};
    walker.Start(walker.WaitsForAnswer());
    walker.answer.Cancel();
    EXPECT_EQ(Next(), "0");
}

TEST_F(RoutineTest, that_others_wait_for_lets_them_all_go_on_in_one_turn) {
    // Each routine waits for the one before it. When Count ends, its dot and those of the 20
    // followers come in the same frame, which makes 21.
    Handle last = walker.Start(walker.Count(1));
    for (int i = 0; i < 20; ++i) last = walker.Start(walker.Follows(last));
    EXPECT_EQ(Next(), std::string(21, '.'));
}

TEST_F(RoutineTest, can_stop_itself_and_its_siblings_and_start_anew) {
    walker.Start(walker.Count(9));
    walker.Start(walker.Restarts());
    walker.Start(walker.Count(9));
    // The first Count writes 1, then Restarts stops all three, starts a new Count that writes 0,
    // and adds its mark. The last Count is stopped before its turn.
    EXPECT_EQ(Next(), "10!");
    EXPECT_EQ(Routines::Count(), 1);
    EXPECT_EQ(Next(), "1");
    EXPECT_EQ(Next(), ".");
    EXPECT_FALSE(walker.present);

    walker.Start(walker.StopsWhileAsked());
    EXPECT_EQ(Next(), "");
    EXPECT_EQ(Routines::Count(), 0);
}

TEST_F(RoutineTest, ends_when_its_object_is_switched_off_or_destroyed) {
    SceneObject& parent = SceneObject::New("parent");
    object.SetParent(&parent);
    struct Case {
        const char* name;
        std::function<void(Walker&)> end;
    };
    // The object itself must go in the last case, since each round adds a Walker to it. Destroy
    // waits for the frame, so that case runs one.
    const Case cases[] = {
        {"switched off and on", [&](Walker&) { object.SetActive(false), object.SetActive(true); }},
        {"parent switched off and on", [&](Walker&) { parent.SetActive(false), parent.SetActive(true); }},
        {"component destroyed", [](Walker& it) { it.Destroy(), RunFrames(); }},
        {"object destroyed", [](Walker& it) { it.Object().DestroyNow(); }},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        Walker& owner = object.Add<Walker>();
        const Handle count = owner.Start(owner.Count(100));
        owner.SetOn(false); // does not matter to routines
        RunFrames();
        EXPECT_TRUE(count);
        c.end(owner);
        EXPECT_FALSE(count);
    }
    EXPECT_EQ(Routines::Count(), 0);
}

TEST_F(RoutineTest, keeps_its_owners_memory_while_a_step_runs) {
    struct Model : Host {
        Own<Model>& self;
        int& end;
        int seven = 7;
        Model(Own<Model>& self, int& end) : self(self), end(end) {}
        Routine Leaves() {
            co_await NextFrame();
            // Drops the owner of this Model while its routine runs. Reading seven must still work,
            // but the routine must not come back after its next wait and set end to 0.
            self = nullptr;
            end = seven;
            co_await NextFrame();
            end = 0;
        }
    };
    int end = 0;
    Own<Model> model;
    model = Make<Model>(model, end);
    model->Start(model->Leaves());
    RunFrames(3);
    EXPECT_EQ(end, 7);
}

TEST_F(RoutineTest, does_not_run_on_an_inactive_object) {
    object.SetActive(false);
    EXPECT_FALSE(walker.Start(walker.Count(3)));
    EXPECT_EQ(walker.trace, "");
}

TEST_F(RoutineTest, may_destroy_its_own_object_and_goes_on_to_its_next_wait) {
    const Ref<Walker> it = &walker;
    walker.Start(walker.DestroysItself());
    // Runs only a turn of the routines and not a whole frame, as the walker's memory goes with the
    // end of the frame and its trace is read below.
    Clock::Advance(0.1);
    Routines::RunTurn();
    EXPECT_FALSE(it);
    EXPECT_EQ(walker.trace, "d"); // its memory stays until the end of the frame
    EXPECT_THROW(walker.Object(), MissingObject);
    RunFrames(2);
    EXPECT_EQ(Routines::Count(), 0);
}

TEST_F(RoutineTest, passes_its_error_to_who_awaits_it_directly) {
    const LogLines log;
    walker.Start(walker.AwaitsThrowing(false));
    EXPECT_EQ(Next(), "stumbled");
    EXPECT_EQ(Next(), ".");
    EXPECT_TRUE(log.lines.empty());

    walker.Start(walker.AwaitsThrowing(true));
    EXPECT_EQ(Next(), "2");
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("path (anonymous namespace)::Walker: stumbled")));

    walker.Start(walker.WaitsForBroken());
    EXPECT_EQ(Next(), ".no condition");
}

TEST_F(RoutineTest, sees_the_end_of_the_frame_after_drawing) {
    static Ref<Walker> seer;
    seer = &walker;
    // Nothing here removes the callback, so it asks the static Ref before each use, in case the
    // walker is gone.
    Frames::Add(Frames::Place::Drawing, [] {
        if (seer) seer->trace += 'D';
    });
    walker.Start(walker.SeesTheEnd());
    EXPECT_EQ(Next(), "De");
    EXPECT_EQ(Next(), "De");
    EXPECT_EQ(Next(), "D");
}

TEST_F(RoutineTest, calls_later_even_if_its_object_sleeps_but_not_once_it_is_gone) {
    walker.CallLater(0.2f, &Walker::Call, "late");
    const Handle cancelled = walker.CallLater(0.2f, &Walker::Call, "cancelled");
    walker.CallLater(0, &Walker::Call, "soon");
    EXPECT_EQ(walker.trace, "");
    object.SetActive(false);
    walker.Stop(cancelled);
    // At 0.1 seconds a frame, a delay of 0 means the next frame and 0.2 the second. Being switched
    // off does not end these calls, unlike routines begun with Start.
    EXPECT_EQ(Next(), "soon");
    EXPECT_EQ(Next(), "late");

    const Handle lost = walker.CallLater(0.2f, &Walker::Call, "lost");
    object.DestroyNow();
    EXPECT_FALSE(lost);
}

TEST_F(RoutineTest, started_free_outlives_its_object) {
    const auto steps = std::make_shared<int>(0);
    // Counts 1 at once. In the first frame it counts 2, finds its walker gone and ends, so the
    // second frame adds nothing.
    Routines::StartFree(Free(&walker, steps));
    object.DestroyNow();
    RunFrames(2);
    EXPECT_EQ(*steps, 2);
    EXPECT_EQ(Routines::Count(), 0);
}

TEST_F(RoutineTest, costs_no_memory_while_a_thousand_of_them_run) {
    for (int i = 0; i < 500; ++i) {
        walker.Start(walker.Endless(0));
        walker.Start(walker.Endless(0.25f));
    }
    RunFrames(5);
    const Allocations allocations;
    const double before = walker.seen;
    RunFrames(10);
    EXPECT_EQ(allocations.SinceThen(), 0);
    // The 500 without a delay add 0.1 in each of 10 frames, which is 500. What the slower ones add
    // lifts it above.
    EXPECT_GT(walker.seen, before + 500);
    EXPECT_EQ(Routines::Count(), 1000);
}
