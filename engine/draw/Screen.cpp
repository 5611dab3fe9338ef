#include "engine/draw/Screen.h"

#include <glm/common.hpp>
#include <optional>
#include <utility>

namespace {

glm::ivec2 size{1920, 1080};
std::optional<Rect> safeArea;
Rect outdated;

bool IsEmpty(const Rect& area) {
    return area.size.x <= 0 || area.size.y <= 0;
}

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

void Screen::Outdate(const Rect& part) {
    const glm::vec2 min = glm::max(part.min, 0.0f), max = glm::min(part.Max(), glm::vec2(size));
    const Rect seen{min, max - min};
    if (IsEmpty(seen)) return;
    const bool isFirst = IsEmpty(outdated);
    outdated.size = isFirst ? seen.size : glm::max(outdated.Max(), max) - glm::min(outdated.min, min);
    outdated.min = isFirst ? min : glm::min(outdated.min, min);
}

Rect Screen::TakeOutdated() {
    return std::exchange(outdated, {});
}
