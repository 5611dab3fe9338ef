#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

#include <vector>

class SimpleBone;

// In the first match, shows how a tile is played: a hand takes a copy of it along the dots to where it fits,
// again and again, until the player touches a tile.
class BoneTutorArrow : public Component {
public:
    void HandlerStateSet();

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    void HandlerPress(const PointerEvent& event);
    Routine ShowWay();
    void Place(float way); // the copy and the hand, from 0 to 1

    Ref<SceneObject> arrow; // all that is seen
    Ref<SceneObject> copy;
    Ref<SceneObject> hand;
    std::vector<Ref<SceneObject>> dots;
    Ref<SimpleBone> bone;
    Ref<SceneObject> target;
};
