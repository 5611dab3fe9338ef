#pragma once
#include "engine/scene/SceneObject.h"

// Fades its object with all that is in it, and can keep fingers away from it.
class GroupOpacity : public Component {
public:
    float opacity = 1;
    bool isInteractive = true; // or nothing in it reacts, though it still stops pointers
    bool stopsPointers = true; // or fingers reach what lies behind the group

    // The object's own, made if it has none yet.
    static GroupOpacity& Of(SceneObject& object);
    // Whether all groups around the object let it react.
    static bool IsInteractive(const SceneObject& object);

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void Disabled() override;
};
