/*
 * Lets a probe throw in one step after another and reads the log and the diary. An error ends the
 * step of that one component, is logged with the object's path and the class, and leaves the other
 * objects their turn. Errors that repeat are gathered and logged with a number.
 */
#include "tests/LogLines.h"
#include "tests/engine/scene/Probe.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(Errors, end_only_the_step_that_threw_and_say_where_they_came_from) {
    Log::SetConsole(false);
    for (const std::string step :
         {"Created", "Enabled", "Started", "Frame", "LateFrame", "Resized", "Disabled", "Destroyed"}) {
        SCOPED_TRACE(step);
        const LogLines log;
        TakeDiary();
        Probe::deeds = {{"b." + step, [&](Probe&) { throw std::runtime_error("broken " + step); }}};
        SceneObject& object = Build(R"(<object name="a" size="1 1"><Probe note="a"/>
            <object name="b" size="1 1"><Probe note="b"/></object>
            <object name="c" size="1 1"><Probe note="c"/></object></object>)");
        RunFrames();
        object.DestroyNow();
        EXPECT_THAT(log.lines, ElementsAre("a/b Probe: broken " + step));

        const std::string diary = TakeDiary();
        // Finds b's own entry as well, because a probe writes down its step before it does its
        // deed.
        for (const std::string note : {"a.", "b.", "c."}) EXPECT_THAT(diary, HasSubstr(note + step));
    }
}

TEST(Errors, that_repeat_are_logged_once_a_second_with_their_count) {
    Log::SetConsole(false);
    const LogLines log;
    Probe::deeds = {{"a.Frame", [](Probe&) { throw std::runtime_error("broken"); }}};
    SceneObject& object = Build(R"(<object name="a"><Probe note="a"/></object>)");
    // Seven errors, a quarter of a second apart: the first is logged at once, the next four are
    // summed up after a second, and two are left over.
    RunFrames(7, 0.25);
    object.DestroyNow();
    // No more errors come, yet the two left over must still be reported once their second has
    // passed.
    RunFrames(10, 0.25);
    EXPECT_THAT(log.lines, ElementsAre("a Probe: broken", "a Probe: broken (4 more times)",
                                       "a Probe: broken (2 more times)"));
}
