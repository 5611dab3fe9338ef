#pragma once
#include "engine/scene/SceneObject.h"

class ScrollArea;

// Shows which part of a scroll area's content is seen, and nothing if that is all of it. It takes no fingers.
class ScrollBar : public Component {
public:
    Ref<ScrollArea> area;
    Ref<SceneObject> thumb;

    // 1 at the top of the content, 0 at its bottom.
    float Value() const;

    void Fields(FieldList& f) override;

protected:
    void LateFrame() override;
};
