#include "engine/draw/Screen.h"

#include <optional>

namespace {

glm::ivec2 size{1920, 1080};
std::optional<Rect> safeArea;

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
    OnResized.Raise();
}

void Screen::SetSafeArea(Rect area) {
    safeArea = area;
    OnResized.Raise();
}
