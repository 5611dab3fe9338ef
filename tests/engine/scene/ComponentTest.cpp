/*
 * Builds small families of objects whose probes write each of their steps into a shared diary, and
 * compares the diary with the order that components may rely on. Objects come from markup or code,
 * frames are run by hand, and TakeDiary hands out what was written since it was last called.
 * Deeds, kept under a probe's note and step, let a probe interfere with its surroundings in the
 * middle of a step. The largest test tries many such deeds in many steps and checks the life of
 * each probe against one pattern.
 */
#include "tests/LogLines.h"
#include "tests/engine/scene/Probe.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <set>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr std::string_view family = R"(
    <object name="a"><Probe note="a"/><Probe note="a2"/>
        <object name="b"><Probe note="b"/></object>
        <object name="c"><Probe note="c"/></object>
    </object>)";

// An object's own components are all created, then all enabled, before its first child gets its
// turn.
constexpr std::string_view opened =
    "a.Created a2.Created a.Enabled a2.Enabled b.Created b.Enabled c.Created c.Enabled";
// Here the order goes step by step instead: the whole family is started before anyone has a frame,
// and has had its frame before the first late frame.
constexpr std::string_view firstFrame = "a.Started a2.Started b.Started c.Started "
                                        "a.Frame a2.Frame b.Frame c.Frame "
                                        "a.LateFrame a2.LateFrame b.LateFrame c.LateFrame";
// All are disabled before the first is destroyed, so in Disabled a component still finds the
// others of its family undestroyed.
constexpr std::string_view closed = "a.Disabled a2.Disabled b.Disabled c.Disabled "
                                    "a.Destroyed a2.Destroyed b.Destroyed c.Destroyed";

// What happens in a family of which one does something in one of its steps, once. Each one's steps by their
// first letters, an X for Destroyed.
std::map<std::string, std::string> LivesAround(const std::string& step,
                                               const std::function<void(Probe&)>& deed, bool endsFirst) {
    // The mark is set before the deed runs, because the deed may lead to the same step again.
    // Switching off and on within Enabled, for example, would otherwise go on without end.
    Probe::deeds = {{step, [&, isDone = false](Probe& it) mutable {
                         if (!std::exchange(isDone, true)) deed(it);
                     }}};
    // The shelf between top and the rest is what the deeds reach as b's parent. It may be
    // destroyed or switched by them, while top remains for the calls further down.
    SceneObject& top = Build(R"(<object name="top"><Probe note="top"/><object name="shelf">
        <object name="a"><Probe note="a"/></object>
        <object name="b"><Probe note="b"/><object name="b2"><Probe note="b2"/></object></object>
        <object name="c"><Probe note="c"/></object></object></object>)");
    RunFrames(2);
    for (const Ref<Probe>& probe : Scenes::FindAll<Probe>()) {
        if (endsFirst && probe->note == "b") probe->Destroy();
    }
    RunFrames();
    top.SetActive(false);
    top.SetActive(true);
    RunFrames(2);
    // Goes over all the roots and not just top, since a deed may have moved b out or made it
    // outlast the scene.
    for (SceneObject* root : Scenes::Roots()) root->DestroyNow();
    RunFrames();

    std::map<std::string, std::string> lives;
    std::istringstream words(TakeDiary());
    for (std::string word; words >> word;) {
        const std::size_t dot = word.find('.');
        // Disabled and Destroyed share their first letter, hence the X. An undisturbed probe gets
        // "CESFLFLFLDEFLFLDX": three frames, off and on again, two frames more, and the end.
        lives[word.substr(0, dot)] += word.ends_with("Destroyed") ? 'X' : word[dot + 1];
    }
    // Several go by the same name if the deed was to make another.
    std::erase_if(lives, [](const auto& life) {
        // The dash stands for probes added by code, which have no note. Two Cs under one name mean
        // that the lives of an original and its copy are mixed up, and those can't be checked
        // against the pattern.
        return life.first == "-" || life.second.find('C') != life.second.rfind('C');
    });
    return lives;
}

// Counts after the wait, so a routine that is ended before its first frame leaves the number at
// zero.
Routine CountTurns(int* turns) {
    for (;; ++*turns) co_await NextFrame();
}

}

TEST(Component, goes_through_its_steps_object_by_object) {
    SceneObject& object = Build(family);
    EXPECT_EQ(TakeDiary(), opened);
    RunFrames();
    EXPECT_EQ(TakeDiary(), firstFrame);

    // A copy of a running object begins from the start, as if newly built. Nothing of it shows in
    // the next diary, because only the original is destroyed there.
    object.Copy();
    EXPECT_EQ(TakeDiary(), opened);
    object.DestroyNow();
    EXPECT_EQ(TakeDiary(), closed);
}

// Below a parent that has been inactive from the beginning, the probes aren't even created. They
// catch up within the SetActive call that wakes them.
TEST(Component, sleeps_until_its_object_is_first_active) {
    SceneObject& shelf = SceneObject::New("shelf");
    shelf.SetActive(false);
    SceneObject& object = Build(family, &shelf);
    RunFrames();
    EXPECT_EQ(TakeDiary(), "");

    shelf.SetActive(true);
    EXPECT_EQ(TakeDiary(), opened);
    // Off and on before any frame has run: the probes are disabled and enabled again, but Started
    // still waits for the first frame.
    shelf.SetActive(false);
    shelf.SetActive(true);
    EXPECT_EQ(TakeDiary(),
              "a.Disabled a2.Disabled b.Disabled c.Disabled a.Enabled a2.Enabled b.Enabled c.Enabled");
    RunFrames();
    EXPECT_EQ(TakeDiary(), firstFrame);

    // Once more after that frame. Now Started must not come back, for it belongs to a component's
    // whole life and not to each time it is switched on.
    shelf.SetActive(false);
    shelf.SetActive(true);
    TakeDiary();
    RunFrames();
    EXPECT_EQ(TakeDiary(),
              "a.Frame a2.Frame b.Frame c.Frame a.LateFrame a2.LateFrame b.LateFrame c.LateFrame");

    // Destroy only marks the object and leaves the diary empty. The end comes with the next frame,
    // whose own steps may stand before it in the diary, so the check looks for a part of the text.
    object.Destroy();
    EXPECT_EQ(TakeDiary(), "");
    RunFrames();
    EXPECT_THAT(TakeDiary(), HasSubstr(closed));
}

TEST(Component, added_by_code_is_created_in_that_call) {
    SceneObject& object = SceneObject::New("box");
    object.Add<Probe>();
    EXPECT_EQ(TakeDiary(), "-.Created -.Enabled");
    // The box has been active before, so a probe added while it is off is created at once and
    // merely not enabled. This differs from an object that has slept from the beginning.
    object.SetActive(false);
    TakeDiary();
    object.Add<Probe>();
    EXPECT_EQ(TakeDiary(), "-.Created");
}

TEST(Component, switched_off_gets_no_frames) {
    SceneObject& object = Build(R"(<object><Probe note="a" on="false"/></object>)");
    RunFrames();
    EXPECT_EQ(TakeDiary(), "a.Created");
    object.Get<Probe>()->SetOn(true);
    RunFrames();
    EXPECT_EQ(TakeDiary(), "a.Enabled a.Started a.Frame a.LateFrame");
    // The second call changes nothing and must not disable it again.
    object.Get<Probe>()->SetOn(false);
    object.Get<Probe>()->SetOn(false);
    RunFrames();
    EXPECT_EQ(TakeDiary(), "a.Disabled");
    // It is already off, so its end brings Destroyed without another Disabled.
    object.Get<Probe>()->Destroy();
    RunFrames();
    EXPECT_EQ(TakeDiary(), "a.Destroyed");
    EXPECT_FALSE(object.Get<Probe>());
}

// Whatever a step does to the objects around it, the steps of each component stay in order, and each one that
// was created is destroyed in the end, once.
TEST(Component, keeps_its_order_whatever_a_step_does) {
    // Each deed runs inside a step of b, while the engine may be going through the very objects
    // and components that it changes.
    const std::map<std::string, std::function<void(Probe&)>> deeds = {
        {"destroy it", [](Probe& it) { it.Destroy(); }},
        {"destroy its object", [](Probe& it) { it.Object().Destroy(); }},
        {"destroy its object now", [](Probe& it) { it.Object().DestroyNow(); }},
        {"destroy its parent now", [](Probe& it) { it.Object().Parent()->DestroyNow(); }},
        {"destroy a sibling now", [](Probe& it) { it.Object().Parent()->Children().front()->DestroyNow(); }},
        {"destroy the last now", [](Probe& it) { it.Object().Parent()->Children().back()->DestroyNow(); }},
        {"switch it off", [](Probe& it) { it.SetOn(false); }},
        {"switch it off and on", [](Probe& it) { it.SetOn(false), it.SetOn(true); }},
        {"switch its object off", [](Probe& it) { it.Object().SetActive(false); }},
        {"switch its object off and on",
         [](Probe& it) { it.Object().SetActive(false), it.Object().SetActive(true); }},
        {"switch its parent off and on",
         [](Probe& it) { it.Object().Parent()->SetActive(false), it.Object().Parent()->SetActive(true); }},
        {"add a component", [](Probe& it) { it.Object().Add<Probe>(); }},
        {"add a child", [](Probe& it) { SceneObject::New("new", &it.Object()).Add<Probe>(); }},
        {"add a sibling", [](Probe& it) { SceneObject::New("new", it.Object().Parent()).Add<Probe>(); }},
        {"copy a sibling",
         [](Probe& it) { it.Object().Parent()->Children().back()->Copy(it.Object().Parent()); }},
        {"move to the end", [](Probe& it) { it.Object().SetLast(); }},
        {"move out", [](Probe& it) { it.Object().SetParent(nullptr); }},
        {"outlive the scene", [](Probe& it) { Scenes::KeepAcrossLoads(it.Object()); }},
        {"throw", [](Probe&) { throw std::runtime_error("a broken step"); }},
    };
    Log::SetConsole(false);
    ExpectError("a broken step");
    for (const std::string step :
         {"Created", "Enabled", "Started", "Frame", "LateFrame", "Disabled", "Destroyed"}) {
        for (const auto& [name, deed] : deeds) {
            for (const bool endsFirst : {false, true}) {
                SCOPED_TRACE("in " + step + ": " + name + (endsFirst ? ", and ends first" : ""));
                for (const auto& [note, life] : LivesAround("b." + step, deed, endsFirst)) {
                    // "CX" is a whole life for a probe that was never enabled. Otherwise each E
                    // needs its D before the next E or the X, and frames lie only between the two.
                    EXPECT_THAT(life, testing::MatchesRegex("C(E[SFL]*D)*X")) << note;
                    // The pattern would let S come repeatedly, so its number is checked apart.
                    EXPECT_LE(std::count(life.begin(), life.end(), 'S'), 1) << note;
                }
            }
        }
    }
}

// So that it can tell what they have begun and not ended.
TEST(Component, hears_that_it_is_switched_off_before_its_routines_end) {
    for (const bool comesBack : {false, true}) {
        int turns = 0;
        bool hasRun = false;
        Probe& probe = SceneObject::New("box").Add<Probe>();
        const Handle routine = probe.Start(CountTurns(&turns));
        Probe::deeds = {{"-.Disabled", [&](Probe& it) {
                             hasRun = static_cast<bool>(routine);
                             // Here the object is active again before the outer SetActive(false)
                             // returns. Its routine must end all the same, and would be found
                             // counting in the frame below if it didn't.
                             if (comesBack) it.Object().SetActive(true);
                         }}};
        probe.Object().SetActive(false);
        EXPECT_TRUE(hasRun);
        EXPECT_FALSE(routine) << "also if it comes back at once";
        RunFrames();
        EXPECT_EQ(turns, 0);
        // Destroying the object can disable the probe once more, and the deed would then switch on
        // an object that is about to go.
        Probe::deeds.clear();
        probe.Object().DestroyNow();
    }
    TakeDiary();
}
