#pragma once
#include "engine/ui/Canvas.h"

// Where an interface object is on the screen.
class RectTransformExtension {
public:
    // In pixels from the upper left corner, downwards.
    static Rect GetScreenRect(const SceneObject& object, const Canvas& canvas);
};
