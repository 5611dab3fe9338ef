#pragma once
#include "engine/scene/Component.h"

#include <vector>

// What moves over the table: the panel with the counters, the banners and the stars.
class DynamicElementsScript : public Component {
public:
    void EnableUI();
    void DisableObjects();

    void Fields(FieldList& f) override;

private:
    Ref<SceneObject> movingPanel;
    std::vector<Ref<SceneObject>> effects;
};
