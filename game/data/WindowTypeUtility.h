#pragma once
#include "game/data/WindowType.h"

#include <string>

// What is asked of several kinds of screens at once, and how the statistics name them.
class WindowTypeUtility {
public:
    static bool IsMiniGameWindow(WindowType type);
    static bool IsRoomScrollWindow(WindowType type);
    static std::string ToString(WindowType type);
};
