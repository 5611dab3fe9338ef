#pragma once
#include "engine/scene/SceneObject.h"

// Keeps a panel that fills its parent a little away from the edges of very wide screens.
class MovingPanelBehavior : public Component {
public:
    void Fields(FieldList& f) override { f("panelRect", panelRect); }

protected:
    void Created() override;

private:
    Ref<SceneObject> panelRect;
};
