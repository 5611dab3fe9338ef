/*
 * Loads, adds and removes small scenes and reads from the diary in which order their probes and
 * the events of Scenes report. A change of scene is only asked for at first and comes after the
 * LateFrame of the next frame, so a test asks, runs a frame and then compares. The fixture writes
 * the three scene files and puts the events into the same diary as the probes. Open does all this
 * for a single load.
 */
#include "tests/LogLines.h"
#include "tests/engine/scene/Probe.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

void Note(const std::string& scene, const char* what) {
    Probe::diary += " " + scene + "." + what;
}

struct SceneTest : testing::Test {
    SceneTest() {
        Classes::Add<Probe>("Probe");
        Log::SetConsole(false);
        // The hint starts switched off. Its probe reports nothing on loading, and FindAll counts
        // it only when called with true.
        WriteAsset("scenes/Menu.xml", R"(<scene>
            <object name="menu"><Probe note="menu"/><object name="hint" active="false"><Probe note="hint"/></object></object>
            <object name="sky"><Probe note="sky"/></object></scene>)");
        WriteAsset("scenes/Table.xml",
                   R"(<scene><object name="table"><Probe note="table"/></object></scene>)");
        WriteAsset("scenes/Weather.xml",
                   R"(<scene><object name="rain"><Probe note="rain"/></object></scene>)");
        Scenes::OnLoaded.Add([](const std::string& name) { Note(name, "Loaded"); });
        Scenes::OnUnloaded.Add([](const std::string& name) { Note(name, "Unloaded"); });
    }

    // Loads it and gives what happened between the frames.
    static std::string Open(const char* name) {
        const AsyncResult<> loaded = Scenes::Load(name);
        EXPECT_TRUE(loaded.IsPending() && Scenes::IsLoading());
        TakeDiary();
        RunFrames();
        EXPECT_TRUE(loaded.IsDone() && !Scenes::IsLoading());
        EXPECT_EQ(Scenes::PresentName(), name);
        return TakeDiary();
    }
};

}

TEST_F(SceneTest, is_replaced_between_two_frames) {
    EXPECT_EQ(Open("Menu"), "menu.Created menu.Enabled sky.Created sky.Enabled Menu.Loaded");
    RunFrames();
    EXPECT_THAT(TakeDiary(), HasSubstr("menu.Started sky.Started menu.Frame"));

    Scenes::Load("Table", [] { Note("the load", "Action"); });
    RunFrames();
    // The old scene finishes its frame, then all its probes are disabled before the first is
    // destroyed. The action runs when the new objects are there, but before either event.
    EXPECT_EQ(TakeDiary(), "menu.Frame sky.Frame menu.LateFrame sky.LateFrame "
                           "menu.Disabled sky.Disabled menu.Destroyed sky.Destroyed "
                           "table.Created table.Enabled the load.Action Menu.Unloaded Table.Loaded");
}

TEST_F(SceneTest, can_stand_beside_others) {
    Open("Menu");
    Scenes::Add("Weather");
    RunFrames();
    EXPECT_THAT(TakeDiary(), HasSubstr("LateFrame rain.Created rain.Enabled Weather.Loaded"));
    EXPECT_TRUE(Scenes::IsLoaded("Menu") && Scenes::IsLoaded("Weather"));
    EXPECT_EQ(Scenes::FindAll<Probe>().size(), 3);
    EXPECT_EQ(Scenes::FindAll<Probe>(true).size(), 4);
    EXPECT_EQ(Scenes::FindObject("menu/hint")->name, "hint");

    // Goes with Menu, the present scene: it outlasts the removal of Weather but not the load of
    // Table, which also clears the scenes standing beside.
    SceneObject::New("made by code");
    Scenes::Remove("Weather");
    Scenes::Remove("Menu"); // is the one that the others stand beside
    RunFrames();
    EXPECT_THAT(TakeDiary(), HasSubstr("LateFrame rain.Disabled rain.Destroyed Weather.Unloaded"));
    EXPECT_TRUE(Scenes::IsLoaded("Menu"));
    EXPECT_TRUE(Scenes::FindObject("made by code"));

    Scenes::Add("Weather");
    Open("Table");
    EXPECT_FALSE(Scenes::IsLoaded("Weather") || Scenes::FindObject("rain") ||
                 Scenes::FindObject("made by code"));
}

TEST_F(SceneTest, leaves_those_alone_that_are_marked_to_survive) {
    Open("Menu");
    const Ref<SceneObject> menu = Scenes::FindObject("menu"), hint = menu->Find("hint");
    // The hint hangs below menu, which goes with its scene. That hint is active in the hierarchy
    // afterwards shows that it came loose in time.
    Scenes::KeepAcrossLoads(*hint);
    hint->SetActive(true);
    Open("Table");
    EXPECT_FALSE(menu);
    EXPECT_TRUE(hint->IsActiveInHierarchy());
    EXPECT_EQ(Scenes::FindAll<Probe>().size(), 2);
    hint->Destroy();
    RunFrames();
    EXPECT_FALSE(hint);
}

TEST_F(SceneTest, comes_even_if_its_starter_is_gone) {
    Open("Menu");
    // A button loads the next scene, names it in the action, and takes itself away at once.
    Probe::deeds = {{"sky.Frame", [](Probe& it) {
                         // The action reads the note after its probe was destroyed. This rests on
                         // destroyed components keeping their memory until the frame ends, past
                         // the change of scene.
                         Scenes::Load("Table", [&it] { Note("after " + it.note, "Action"); });
                         it.Object().DestroyNow();
                     }}};
    RunFrames();
    EXPECT_THAT(TakeDiary(), HasSubstr("table.Enabled after sky.Action"));
}

TEST_F(SceneTest, changes_come_in_the_order_asked_for_and_what_they_ask_for_comes_next) {
    // The Load within the action is put behind the two asked for below and waits for the next
    // frame. So Table and Weather come first, and then Menu replaces both.
    Scenes::Load("Menu", [] { Scenes::Load("Menu"); });
    Scenes::Load("Table");
    Scenes::Add("Weather");
    RunFrames();
    EXPECT_THAT(TakeDiary(), HasSubstr("Menu.Loaded menu.Disabled"));
    EXPECT_EQ(Scenes::PresentName(), "Table");
    EXPECT_TRUE(Scenes::IsLoaded("Weather"));
    RunFrames();
    EXPECT_EQ(Scenes::PresentName(), "Menu");
    EXPECT_FALSE(Scenes::IsLoaded("Weather"));
}

TEST_F(SceneTest, that_closes_shows_nothing_new) {
    Open("Menu");
    Ref<SceneObject> late;
    // While the probes are being disabled the scene can still be searched; once they are being
    // destroyed it cannot. A copy made that late goes with the old scene, and its probe reports
    // nothing.
    Probe::deeds = {{"sky.Destroyed",
                     [&](Probe& it) {
                         EXPECT_FALSE(Scenes::FindObject("menu"));
                         late = &it.Object().Copy();
                     }},
                    {"menu.Disabled", [](Probe&) { EXPECT_TRUE(Scenes::FindObject("sky")); }}};
    EXPECT_THAT(Open("Table"), HasSubstr("sky.Destroyed table.Created table.Enabled"));
    EXPECT_FALSE(late);
}

TEST_F(SceneTest, that_is_missing_or_whose_action_fails_does_not_stop_the_game) {
    const LogLines log;
    // Both errors only reach the log: the action runs although the file is missing, and the next
    // load works as usual.
    Scenes::Load("Nowhere", [] { throw std::runtime_error("no"); });
    RunFrames();
    EXPECT_THAT(log.lines, ElementsAre("There is no scenes/Nowhere.xml", "after loading Nowhere: no"));
    Open("Menu");
}
