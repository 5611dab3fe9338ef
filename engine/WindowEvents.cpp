/*
 * Empties SDL's queue and turns each event into calls to the pointer, the keys, the screen, the
 * speakers and the steps. Positions of fingers and mouse both become pixels from the lower left
 * before they are handed on. Two flags stay behind, for the background and for quitting; App reads
 * them between calls of HandleAll to hold the frames up or to end the game. Nothing takes quitting
 * back.
 */
#include "engine/WindowEvents.h"

#include "engine/App.h"
#include "engine/draw/Screen.h"
#include "engine/input/Keys.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Steps.h"
#include "engine/sound/Speakers.h"

#include <SDL.h>
#include <algorithm>
#include <array>
#include <optional>
#include <vector>

namespace {

bool isInBackground = false;
bool hasQuit = false;

struct KeyPlace {
    SDL_Keycode code;
    Keys::Key key;
    // For letters that are otherwise typed: a plain C comes as text input and must not copy.
    bool needsControl = false;
};
constexpr std::array keyPlaces = {
    KeyPlace{SDLK_ESCAPE, Keys::Key::Back},     KeyPlace{SDLK_AC_BACK, Keys::Key::Back},
    KeyPlace{SDLK_RETURN, Keys::Key::Enter},    KeyPlace{SDLK_KP_ENTER, Keys::Key::Enter},
    KeyPlace{SDLK_BACKSPACE, Keys::Key::Erase}, KeyPlace{SDLK_DELETE, Keys::Key::EraseNext},
    KeyPlace{SDLK_LEFT, Keys::Key::Left},       KeyPlace{SDLK_RIGHT, Keys::Key::Right},
    KeyPlace{SDLK_HOME, Keys::Key::Home},       KeyPlace{SDLK_END, Keys::Key::End},
    KeyPlace{SDLK_c, Keys::Key::Copy, true},    KeyPlace{SDLK_x, Keys::Key::Cut, true},
    KeyPlace{SDLK_v, Keys::Key::Paste, true},   KeyPlace{SDLK_F12, Keys::Key::Developer},
};

// Keys that need no control also count while it is held. A key held down repeats, so that
// Backspace goes on erasing, but Back counts once for each press, or one long press would leave
// several screens.
void PressKey(const SDL_KeyboardEvent& event) {
    const bool hasControl = event.keysym.mod & KMOD_CTRL;
    const auto found = std::find_if(keyPlaces.begin(), keyPlaces.end(), [&](const KeyPlace& place) {
        return place.code == event.keysym.sym && (hasControl || !place.needsControl);
    });
    if (found == keyPlaces.end() || (event.repeat && found->key == Keys::Key::Back)) return;
    Keys::Press(found->key);
}

// The system numbers fingers as it likes; the game counts those that are down.
int FingerNumber(SDL_FingerID id, bool isLast) {
    // The place in this list is the finger's number. A lifted finger leaves its place empty for
    // the next new one: if fingers 0 and 1 are down and 0 is lifted, the next gets 0 while the
    // other remains 1. Places are never removed, as that would renumber the fingers after them.
    static std::vector<std::optional<SDL_FingerID>> fingers;
    auto found = std::find(fingers.begin(), fingers.end(), id);
    if (found == fingers.end()) found = std::find(fingers.begin(), fingers.end(), std::nullopt);
    if (found == fingers.end()) found = fingers.emplace(fingers.end());
    *found = isLast ? std::nullopt : std::optional(id);
    return static_cast<int>(found - fingers.begin());
}

void HandleFinger(const SDL_TouchFingerEvent& event) {
    const int finger = FingerNumber(event.fingerId, event.type == SDL_FINGERUP);
    // SDL gives fingers as fractions from the upper left. On a screen 1080 pixels high, a y of
    // 0.25 becomes 810 from below.
    const glm::vec2 position = glm::vec2(event.x, 1 - event.y) * glm::vec2(Screen::Size());
    if (event.type == SDL_FINGERDOWN) return Pointer::Press(finger, position);
    if (event.type == SDL_FINGERUP) return Pointer::Release(finger, position);
    Pointer::Move(finger, position);
}

// The mouse counts in the window's points, of which a fine screen has fewer than pixels.
glm::vec2 MousePosition(Uint32 windowId, int x, int y) {
    SDL_Window* window = SDL_GetWindowFromID(windowId);
    // Stays 1 if the window is gone, so that nothing is divided by zero.
    glm::ivec2 points{1};
    if (window) SDL_GetWindowSize(window, &points.x, &points.y);
    // As a fraction of the window the position no longer depends on the unit. In a window of 960
    // by 540 points with 1920 by 1080 pixels, the mouse at 240, 135 becomes 0.25, 0.75 and then
    // 480, 810.
    const glm::vec2 fraction = glm::vec2(x, y) / glm::vec2(points);
    return glm::vec2(fraction.x, 1 - fraction.y) * glm::vec2(Screen::Size());
}

void HandleMouseButton(const SDL_MouseButtonEvent& event) {
    if (event.button != SDL_BUTTON_LEFT) return;
    const glm::vec2 position = MousePosition(event.windowID, event.x, event.y);
    // The mouse shares number 0 with the first finger. App::Start turns off SDL's translation
    // between touch and mouse, or one touch would arrive here twice.
    event.type == SDL_MOUSEBUTTONDOWN ? Pointer::Press(0, position) : Pointer::Release(0, position);
}

void HandleWheel(const SDL_MouseWheelEvent& event) {
    int x = 0, y = 0;
    // The position is asked for separately, since the event's own x and y are the distance
    // scrolled.
    SDL_GetMouseState(&x, &y);
    Pointer::Wheel(MousePosition(event.windowID, x, y), {event.preciseX, event.preciseY});
}

// Both the window's and the app's events lead here, and one change may bring both. Only a real
// change is passed on, so pausing and going on are told in turn.
void SetInBackground(bool isNow) {
    if (isNow == isInBackground) return;
    isInBackground = isNow;
    Screen::Outdate(); // the system may have taken the screen's memory meanwhile
    Speakers::SetPaused(isNow);
    Steps::TellPaused(isNow);
}

void HandleWindow(const SDL_WindowEvent& event) {
    // Without a display the hidden window measures 1 by 1, while the screen has the size from the
    // options. An event of that window must not replace it.
    if (!App::HasWindow()) return;
    switch (event.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        Screen::SetSize(WindowEvents::PixelSize(*SDL_GetWindowFromID(event.windowID)));
        break;
    case SDL_WINDOWEVENT_EXPOSED: Screen::Outdate(); break;
    case SDL_WINDOWEVENT_FOCUS_GAINED: Steps::TellFocus(true); break;
    case SDL_WINDOWEVENT_FOCUS_LOST: Steps::TellFocus(false); break;
    case SDL_WINDOWEVENT_MINIMIZED: SetInBackground(true); break;
    case SDL_WINDOWEVENT_RESTORED: SetInBackground(false); break;
    default: break;
    }
}

void HandOn(const SDL_Event& event) {
    switch (event.type) {
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: HandleFinger(event.tfinger); break;
    case SDL_MOUSEMOTION:
        Pointer::Move(0, MousePosition(event.motion.windowID, event.motion.x, event.motion.y));
        break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: HandleMouseButton(event.button); break;
    case SDL_MOUSEWHEEL: HandleWheel(event.wheel); break;
    case SDL_KEYDOWN: PressKey(event.key); break;
    case SDL_TEXTINPUT: Keys::Type(event.text.text); break;
    case SDL_WINDOWEVENT: HandleWindow(event.window); break;
    case SDL_APP_WILLENTERBACKGROUND: SetInBackground(true); break;
    case SDL_APP_DIDENTERFOREGROUND: SetInBackground(false); break;
    // Closing the window and App::Quit both end up here. The frame under way still runs to its
    // end; then App::RunFrame returns false.
    case SDL_QUIT:
        hasQuit = true;
        Steps::TellQuitting();
        break;
    default: break;
    }
}

}

void WindowEvents::HandleAll() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) HandOn(event);
}

bool WindowEvents::IsInBackground() {
    return isInBackground;
}
bool WindowEvents::HasQuit() {
    return hasQuit;
}

glm::ivec2 WindowEvents::PixelSize(SDL_Window& window) {
    glm::ivec2 size{0};
    SDL_GL_GetDrawableSize(&window, &size.x, &size.y);
    return size;
}
