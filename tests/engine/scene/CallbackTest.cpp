/*
 * Calls callbacks made from methods and lambdas, then calls some whose owner is gone. A callback
 * is tied to a Host, and a call after that Host has ended does nothing.
 */
#include "engine/scene/Callback.h"

#include <gtest/gtest.h>
#include <string>
#include <vector>

namespace {

using Answer = Callback<const std::string&>;

// Asks something, and closes whenever it likes.
struct Window : Host {
    std::vector<std::string> heard;

    void Show(const std::string& text) { heard.push_back(text); }
    void Refresh() { heard.emplace_back("refreshed"); }
};

int timesEnded = 0;

}

TEST(Callback, tells_its_owner_as_much_as_he_wants_to_know) {
    Window window;
    const auto shout = [&](const std::string& text) { window.Show(text + "!"); };
    const auto refresh = [&] { window.Refresh(); };
    // From the top these give "hello", "hello!" and three times "refreshed", since a target
    // without parameters simply drops the text. The sixth has no owner, which is allowed as it
    // captures nothing, and the empty last one can be called without effect.
    const std::vector<Answer> answers = {
        {&window, &Window::Show},
        {&window, shout},
        {&window, &Window::Refresh},
        {&window, refresh},
        Callback<>(&window, refresh),
        [] { ++timesEnded; },
        {},
    };
    timesEnded = 0;
    for (const Answer& answer : answers) answer("hello");
    EXPECT_EQ(window.heard,
              (std::vector<std::string>{"hello", "hello!", "refreshed", "refreshed", "refreshed"}));
    EXPECT_EQ(timesEnded, 1);
    EXPECT_FALSE(answers.back());

    static_assert(!std::is_constructible_v<Answer, decltype(shout)>,
                  "what captures something needs an owner");
    static_assert(!std::is_constructible_v<Answer, decltype(refresh)>);
    static_assert(!std::is_constructible_v<Callback<>, std::function<void()>>);
}

TEST(Callback, that_comes_too_late_finds_nobody) {
    Own<Window> window = Make<Window>();
    int heard = 0;
    const Callback<> ofWindow{window.get(), [&] { ++heard; }};
    const Answer handedOn = ofWindow;
    ofWindow();
    EXPECT_EQ(heard, 1);

    window = nullptr;
    // Even with the memory given back, both callbacks must notice that their owner has ended, also
    // the copy that was converted to another signature.
    Host::FreeReleased();
    ofWindow();
    handedOn("hello");
    EXPECT_EQ(heard, 1);
    EXPECT_FALSE(ofWindow || handedOn);
}
