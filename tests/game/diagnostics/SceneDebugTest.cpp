#include "engine/draw/Screen.h"
#include "engine/scene/Frames.h"
#include "engine/text/Json.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "game/diagnostics/scene/FPSDisplay.h"
#include "game/diagnostics/scene/FastDebug.h"
#include "game/shelf/diagnostics/scene/CurveParser.h"
#include "game/shelf/diagnostics/scene/MethodInvoke.h"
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

// Remembers what it was told.
struct Listener : Component {
    std::string heard;

    void Hear(int seat, std::string name) { heard += fmt::format("{} sits on {}. ", name, seat); }
};

}

TEST(SceneDebug, the_frame_time_settles) {
    Clock::UseSteps();
    Screen::SetSize({1920, 1080});
    SceneObject& label = Label();
    label.Add<FPSDisplay>();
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
    errors.all = true;
    Log::Info("a tile lies");
    EXPECT_EQ(label.Get<Text>()->text, "no tile lies\na tile lies\n");
    errors.all = false;

    label.Add<UISocialAuthDebug>();
    SocialWrapperBase::OnBeforeAuth.Raise();
    EXPECT_EQ(label.Get<Text>()->text, "Starting auth...");
    SocialWrapperBase::OnAuth.Raise(false);
    EXPECT_EQ(label.Get<Text>()->text, "Failed");
}

TEST(SceneDebug, a_method_is_invoked_once_for_each_call) {
    Clock::UseSteps();
    SceneObject& object = SceneObject::New("seat");
    Listener& listener = object.Add<Listener>();
    auto& invoke = object.Add<MethodInvoke<int, std::string>>();
    invoke.parameters = {2, "Ana"};
    invoke.ev.Add(&listener, &Listener::Hear);
    invoke.Invoke();
    EXPECT_EQ(listener.heard, "Ana sits on 2. ");
    invoke.delay = 0.5f;
    invoke.Invoke();
    invoke.Invoke();
    Frames::Run(0.4);
    EXPECT_EQ(listener.heard, "Ana sits on 2. ");
    Frames::Run(0.2);
    EXPECT_EQ(listener.heard, "Ana sits on 2. Ana sits on 2. Ana sits on 2. ");
}

TEST(SceneDebug, a_curve_is_written_down) {
    CurveParser& parser = SceneObject::New("curve").Add<CurveParser>();
    parser.curve = Curve("0:0 1:3:Linear");
    parser.ParseCurve();
    EXPECT_EQ(Json::Parse(parser.json)["points"].Elements().size(), 21u);
    parser.step = 0.5f;
    parser.ParseCurve();
    EXPECT_EQ(Json::Parse(parser.json).Print(),
              R"({"points":[{"x":0.0,"y":0.0},{"x":0.5,"y":1.5},{"x":1.0,"y":3.0},{"x":1.0,"y":1.0}]})");
}
