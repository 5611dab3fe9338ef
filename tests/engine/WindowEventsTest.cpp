/*
 * Pushes made-up SDL events into the queue, runs a frame and compares what components and key
 * listeners heard with what the events should lead to. Everything heard goes as text into one
 * shared list, which is emptied before the frame, so each comparison covers just the events pushed
 * since the previous one. The order of the lines matters as much as their words.
 */
#include "engine/App.h"
#include "engine/draw/Camera.h"
#include "engine/input/HitBox.h"
#include "engine/input/Keys.h"
#include "engine/input/Pointer.h"
#include "engine/scene/SceneObject.h"

#include <SDL.h>
#include <fmt/format.h>
#include <gtest/gtest.h>

namespace {

std::vector<std::string> heard;

struct Listener : Component, IPointerDown {
    void PointerDown(const PointerEvent& event) override {
        heard.push_back(fmt::format("finger {} at {} {}", event.finger, event.position.x, event.position.y));
    }
    void Paused(bool isPaused) override { heard.push_back(isPaused ? "paused" : "goes on"); }
    void Quitting() override { heard.push_back("quits"); }
};

void HearKey(Keys::Key key) {
    heard.push_back(fmt::format("key {}", static_cast<int>(key)));
}

void Push(Uint32 type) {
    // The braces zero the fields that are not set here. SDL copies the event into its queue, so a
    // local one is enough.
    SDL_Event event{};
    event.type = type;
    SDL_PushEvent(&event);
}

void PushFinger(Uint32 type, SDL_FingerID id, float x, float y) {
    SDL_Event event{};
    event.type = type;
    event.tfinger.fingerId = id;
    event.tfinger.x = x;
    event.tfinger.y = y;
    SDL_PushEvent(&event);
}

void PushKey(SDL_Keycode code, bool isRepeat) {
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = code;
    event.key.repeat = isRepeat;
    SDL_PushEvent(&event);
}

// What is heard of the events since the last call.
std::vector<std::string> Heard() {
    heard.clear();
    App::RunFrame();
    return heard;
}

using Lines = std::vector<std::string>;

}

TEST(WindowEvents, reach_those_whom_they_concern) {
    ASSERT_TRUE(App::Start({.size = {200, 100}, .isHidden = true}));
    SceneObject::New("camera").Add<Camera>();
    SceneObject& wall = SceneObject::New("wall");
    wall.SetPosition({0, 0, 10});
    // Large enough to lie under each of the touched points, so no finger misses it.
    wall.Add<HitBox>().size = {100, 100, 1};
    wall.Add<Listener>();
    Keys::OnPressed.Add(&HearKey);
    App::RunFrame();

    // The system's numbers for fingers are its own, and it counts from the top.
    PushFinger(SDL_FINGERDOWN, 77, 0.5f, 0.25f);
    // In a window of 200 x 100 the first finger lands at 0.5 * 200 = 100 and (1 - 0.25) * 100 =
    // 75, the second at 50 and 50.
    PushFinger(SDL_FINGERDOWN, 12, 0.25f, 0.5f);
    EXPECT_EQ(Heard(), (Lines{"finger 0 at 100 75", "finger 1 at 50 50"}));
    PushFinger(SDL_FINGERUP, 77, 0.5f, 0.25f);
    PushFinger(SDL_FINGERDOWN, 5, 0.5f, 0.5f);
    // Lifting finger 77 frees number 0, which the next new finger gets, while finger 12 still
    // holds number 1.
    EXPECT_EQ(Heard(), Lines{"finger 0 at 100 50"});

    PushKey(SDLK_ESCAPE, false);
    PushKey(SDLK_ESCAPE, true); // still held
    EXPECT_EQ(Heard(), Lines{fmt::format("key {}", static_cast<int>(Keys::Key::Back))});

    Push(SDL_APP_WILLENTERBACKGROUND);
    Push(SDL_APP_DIDENTERFOREGROUND);
    EXPECT_EQ(Heard(), (Lines{"paused", "goes on"}));

    App::Quit();
    // Run directly and not through Heard(), as its result is needed too: false tells the main loop
    // to stop.
    EXPECT_FALSE(App::RunFrame());
    EXPECT_EQ(heard.back(), "quits");
}
