#pragma once
#include "game/data/WindowType.h"

// A screen that players come to. It tells which one it is.
class IWindow {
public:
    virtual ~IWindow() = default;
    virtual ::WindowType WindowType() const = 0;
    // The player is back from the store. He had left for it from here, or from this place within the screen.
    virtual void ReturnFromStore(::WindowType /*place*/) {}
};
