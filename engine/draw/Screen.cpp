/*
 * Keeps the screen's size, its safe area and a single rectangle around all that must be drawn
 * anew, which grows until TakeOutdated hands it over and empties it.
 */
#include "engine/draw/Screen.h"

#include <glm/common.hpp>
#include <optional>
#include <utility>

namespace {

glm::ivec2 size{1920, 1080};
std::optional<Rect> safeArea;
Rect outdated;

}

glm::ivec2 Screen::Size() {
    return size;
}

Rect Screen::SafeArea() {
    return safeArea.value_or(Rect{{0, 0}, size});
}

void Screen::SetSize(glm::ivec2 newSize) {
    if (newSize == size) return;
    size = newSize;
    // Before the event, so that listeners already find the new size.
    Outdate();
    OnResized.Raise();
}

void Screen::SetSafeArea(Rect area) {
    safeArea = area;
    OnResized.Raise();
}

void Screen::Outdate() {
    outdated = {{0, 0}, size};
}

// Cuts the part to the screen and ignores it if nothing is left. Parts from (10, 10) to (20, 20)
// and from (100, 50) to (110, 60) join into (10, 10) to (110, 60), with all that lies between
// them.
void Screen::Outdate(const Rect& part) {
    glm::vec2 min = glm::max(part.min, 0.0f), max = glm::min(part.Max(), glm::vec2(size));
    if (min.x >= max.x || min.y >= max.y) return;
    if (outdated.size.x > 0) {
        min = glm::min(min, outdated.min);
        max = glm::max(max, outdated.Max());
    }
    outdated = {min, max - min};
}

Rect Screen::TakeOutdated() {
    return std::exchange(outdated, {});
}
