/*
 * Checks one helper that calls a method with the parameters kept beside it, at once or after a
 * delay, and another that writes a curve down as points.
 */
#include "engine/scene/Frames.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Json.h"
#include "game/shelf/diagnostics/scene/CurveParser.h"
#include "game/shelf/diagnostics/scene/MethodInvoke.h"

#include <gtest/gtest.h>

namespace {

// Remembers what it was told.
struct Listener : Component {
    std::string heard;

    void Hear(int seat, std::string name) { heard += fmt::format("{} sits on {}. ", name, seat); }
};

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
    // A second call does not replace the one that waits. Nothing new is heard after 0.4 of the 0.5
    // seconds, and both are after 0.6.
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
    // A step of 0.5 gives x as 0, 0.5 and 1 with y three times as large, and a point at 1, 1 ends
    // the list.
    EXPECT_EQ(Json::Parse(parser.json).Print(),
              R"({"points":[{"x":0.0,"y":0.0},{"x":0.5,"y":1.5},{"x":1.0,"y":3.0},{"x":1.0,"y":1.0}]})");
}
