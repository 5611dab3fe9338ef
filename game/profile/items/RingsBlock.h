#pragma once
#include "game/profile/items/AllRings.h"
#include "game/profile/items/RingBlockElement.h"

class RingElementDescriptionController;

// The rings in a window of their own, which also tells about each.
class RingsBlock : public AllRings<RingBlockElement> {
public:
    void Fields(FieldList& f) override;

protected:
    void Connect(RingBlockElement& element) override;

private:
    void OnClickHandler(const RingData& ring);

    Ref<RingElementDescriptionController> descriptionController;
};
