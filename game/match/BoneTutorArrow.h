#pragma once
#include "engine/scene/Component.h"

class SimpleBone;

// In the first match, points at a tile as long as that is in the hand.
class BoneTutorArrow : public Component {
public:
    void HandlerStateSet();

    void Fields(FieldList& f) override { f("arrow", arrow); }

protected:
    void Enabled() override;

private:
    Ref<SceneObject> arrow;
    Ref<SimpleBone> bone;
};
