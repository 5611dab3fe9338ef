#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/SceneObject.h"

#include <vector>

// The chips that fly from a player to the cup.
class MatchmakingMovingCurrencyContainer : public Component {
public:
    void InitObjectsOnMatchmaking(int objectsCount);
    Routine LaunchMoving(bool right, AsyncResult<> result);

protected:
    void Disabled() override;

private:
    std::vector<Ref<SceneObject>> chips;
    AsyncResult<> flight;
};
