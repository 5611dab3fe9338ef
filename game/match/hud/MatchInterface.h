#pragma once
#include "engine/scene/SceneObject.h"

// What lies over the table in a match. The player's own panel stands beside the hand, which takes more of a
// narrow screen: there the panel is smaller.
class MatchInterface : public Component {
public:
    void Fields(FieldList& f) override;

protected:
    void RectangleChanged() override;

private:
    Ref<SceneObject> own;
};
