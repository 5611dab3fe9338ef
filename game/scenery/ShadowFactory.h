#pragma once
#include "engine/scene/Component.h"

#include <vector>

class BoneShadow;
class Template;

// Keeps a shadow on the cloth for every tile that lies there or flies over it.
class ShadowFactory : public Component {
public:
    void TurnShadowOn(const SceneObject& tile, bool isOffCloth = false);
    void TurnShadowOff(const SceneObject& tile);
    void ResetAllShadows();

    void Fields(FieldList& f) override;

private:
    BoneShadow* Find(const SceneObject* tile) const;

    Ref<Template> shadowTemplate;
    std::vector<Ref<BoneShadow>> tableShadows;
};
