#pragma once
#include "engine/scene/SceneObject.h"

#include <vector>

class Template;

// The chips that fly from a player to the cup.
class MatchmakingMovingCurrencyContainer : public Component {
public:
    void InitObjectsOnMatchmaking(int objectsCount);
    // One after the other, in a bow to this side.
    Routine LaunchMoving(bool right);
    void DestroyAllObjects();

    void Fields(FieldList& f) override;

protected:
    void Disabled() override { DestroyAllObjects(); }

private:
    std::vector<Ref<SceneObject>> objectsToMove;
    Ref<Template> objectTemplate;
    Ref<SceneObject> cup;
};
