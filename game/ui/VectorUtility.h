#pragma once
#include "game/data/goods/StoreBuyableItem.h"

#include <glm/vec3.hpp>

// Places for what flies over the screen, in pixels if nothing else is said.
class VectorUtility {
public:
    static glm::vec3 GetScreenCenter();
    static glm::vec3 GetScreenCenterVertical(float x);

    // Where a won currency flies to: the counter that the scene has marked, or beside that of the main menu.
    // Without either the middle of the screen.
    static glm::vec3 FindTargetPosition(StoreBuyableItem item);
    // The counter's own place in the menu's world.
    static glm::vec3 FindTargetPositionFromSpinwheel(StoreBuyableItem item);
    // The counter's place in whatever scene shows, in units of the scene's windows. 0 0 if there is none.
    static glm::vec2 CalculateTargetPosition(StoreBuyableItem type);
};
