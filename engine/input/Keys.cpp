/*
 * Gathers key strokes and text in one queue, in order of arrival, and raises them as events in the
 * frame's input step. Press and Type only queue. While a cover is listed, HandleAll drops what has
 * come.
 */
#include "engine/input/Keys.h"

#include "engine/scene/Errors.h"
#include "engine/scene/Frames.h"

#include <SDL.h>
#include <algorithm>
#include <memory>
#include <utility>
#include <variant>
#include <vector>

namespace {

using Stroke = std::variant<Keys::Key, std::string>;

std::vector<Stroke> waiting;
std::vector<Ref<Host>> covers;
bool isBackPressed = false;

void Raise(const Stroke& stroke) {
    if (const Keys::Key* key = std::get_if<Keys::Key>(&stroke)) {
        Keys::OnPressed.Raise(*key);
    } else {
        Keys::OnTyped.Raise(std::get<std::string>(stroke));
    }
}

void HandleAll() {
    isBackPressed = false;
    if (waiting.empty()) return;
    // Emptied before anything is raised: what a listener queues waits for a later call, and the
    // loops' list stays unchanged.
    const std::vector<Stroke> now = std::exchange(waiting, {});
    std::erase(covers, nullptr); // that have ended
    if (!covers.empty()) return;
    // Set before the first event, so listeners to an earlier stroke already see it.
    for (const Stroke& stroke : now) isBackPressed |= stroke == Stroke(Keys::Key::Back);
    for (const Stroke& stroke : now) Errors::Guard("keys", [&] { Raise(stroke); });
}

void Await(Stroke stroke) {
    waiting.push_back(std::move(stroke));
    Frames::Add(Frames::Place::Input, &HandleAll);
}

}

void Keys::Cover(Host& cover) {
    // Listed once however often it is called, so one Uncover is enough.
    if (std::ranges::find(covers, &cover) == covers.end()) covers.emplace_back(&cover);
}
void Keys::Uncover(Host& cover) {
    std::erase(covers, &cover);
}

bool Keys::IsBackPressed() {
    return isBackPressed;
}

void Keys::Press(Key key) {
    Await(key);
}
void Keys::Type(std::string_view text) {
    Await(std::string(text));
}

std::string Keys::Copied() {
    // SDL hands over this memory, which SDL_free must release.
    const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}
void Keys::Copy(const std::string& text) {
    SDL_SetClipboardText(text.c_str());
}

void Keys::Open() {
    SDL_StartTextInput();
}
void Keys::Close() {
    SDL_StopTextInput();
}
