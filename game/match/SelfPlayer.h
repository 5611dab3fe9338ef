#pragma once
#include "engine/scene/Host.h"

#include <glm/vec2.hpp>

class SceneObject;
class SimpleBone;

// Plays the player's seat by itself: a finger that taps, drags and throws tiles, chooses where they go,
// scrolls the hand and draws. All it does goes through the screen, so it is held up by whatever would hold up
// a player.
class SelfPlayer : public Host {
public:
    SelfPlayer() { Start(Play()); }

private:
    Routine Play();
    Routine Draw();
    Routine Lay();

    Routine LayByTap(Ref<SimpleBone> tile);
    Routine LayByDrag(Ref<SimpleBone> tile);
    Routine LayByThrow(Ref<SimpleBone> tile);
    Routine BringIntoReach(Ref<SimpleBone> tile);

    // --- The finger

    void Press(glm::vec2 position);
    void Release();
    Routine Tap(glm::vec2 position);
    Routine Glide(glm::vec2 target, float seconds);

    glm::vec2 finger{0};
};
