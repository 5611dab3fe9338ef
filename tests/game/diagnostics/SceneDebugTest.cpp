/*
 * Checks the small debug components that write into the text of the object they are added to. The
 * tests build a label, add a component, then run frames, write to the log or raise sign-in events
 * and read the text back.
 */
#include "engine/draw/Screen.h"
#include "engine/scene/Frames.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "game/diagnostics/scene/FPSDisplay.h"
#include "game/diagnostics/scene/FastDebug.h"
#include "game/shelf/diagnostics/scene/UISocialAuthDebug.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

namespace {

SceneObject& Label() {
    SceneObject& label = SceneObject::New("label");
    label.MakeInterface();
    label.Add<Canvas>();
    label.Add<Text>();
    return label;
}

}

TEST(SceneDebug, the_frame_time_settles) {
    Clock::UseSteps();
    Screen::SetSize({1920, 1080});
    SceneObject& label = Label();
    label.Add<FPSDisplay>();
    // A sixtieth of a second is 16.67 ms, shown as 16.7. A hundred equal frames give the shown
    // value time to settle there.
    for (int i = 0; i < 100; ++i) Frames::Run(1 / 60.0);
    EXPECT_EQ(label.Get<Text>()->text, "16.7 ms (60 fps)");
    EXPECT_EQ(label.Get<Text>()->style.size, 21);
}

TEST(SceneDebug, labels_follow_the_log_and_the_sign_in) {
    ExpectError("no tile lies");
    Log::SetConsole(false);
    SceneObject& label = Label();
    FastDebug& errors = label.Add<FastDebug>();
    Log::Warning("a tile lies badly");
    Log::Error("no tile lies");
    // Until now just the error was taken and the warning left out. From here on plain lines are
    // added below it.
    errors.all = true;
    Log::Info("a tile lies");
    EXPECT_EQ(label.Get<Text>()->text, "no tile lies\na tile lies\n");
    // Both components write to the same Text, so the log is narrowed again before the sign-in
    // takes over the label.
    errors.all = false;

    label.Add<UISocialAuthDebug>();
    SocialWrapperBase::OnBeforeAuth.Raise();
    EXPECT_EQ(label.Get<Text>()->text, "Starting auth...");
    SocialWrapperBase::OnAuth.Raise(false);
    EXPECT_EQ(label.Get<Text>()->text, "Failed");
}
