#pragma once
#include "engine/scene/Component.h"

#include <glm/vec3.hpp>
#include <vector>

// The chips that fly from a player to the cup.
class MatchmakingMovingCurrencyContainer : public Component {
public:
    void InitObjectsOnMatchmaking(int objectsCount);
    // One after the other to the cup, in a bow to this side.
    Routine LaunchMoving(Ref<SceneObject> cup, bool right);
    void DestroyAllObjects();

protected:
    void Disabled() override { DestroyAllObjects(); }

private:
    Routine MoveToTargetOnMatchmaking(Ref<SceneObject> chip, glm::vec3 target, bool right);

    std::vector<Ref<SceneObject>> objectsToMove;
};
