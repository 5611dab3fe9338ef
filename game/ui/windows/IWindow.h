#pragma once
#include "game/ui/windows/WindowType.h"

// A screen that players come to. It tells which one it is.
class IWindow {
public:
    virtual ~IWindow() = default;
    virtual ::WindowType WindowType() const = 0;
};
