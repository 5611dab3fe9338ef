#pragma once
#include "engine/scene/SceneObject.h"

class PlayerData;
class Text;

// Keeps the games Draw and Block closed until the player has reached their level.
class SwitchObjectsByConditionOfEarnedLevel : public Component {
public:
    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void CheckConditions();
    void CheckPlayer(const PlayerData&) { CheckConditions(); }

    Ref<SceneObject> lockPanel;
    Ref<SceneObject> lockedContainer; // what lies behind the lock
    Ref<Text> txtUnlockLevel;
};
