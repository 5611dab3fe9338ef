#pragma once
#include "game/data/WindowType.h"

// A screen that players come to. It tells which one it is.
class IWindow {
public:
    virtual ~IWindow() = default;
    virtual ::WindowType WindowType() const = 0;
};
