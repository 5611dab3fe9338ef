/*
 * Sends a press on a ring in the window either to Wear or to the bubble that describes it,
 * depending on which event the element raises.
 */
#include "game/profile/items/RingsBlock.h"

#include "game/profile/items/RingElementDescriptionController.h"

void RingsBlock::Fields(FieldList& f) {
    ItemsBlock::Fields(f);
    f("descriptionController", descriptionController);
}

void RingsBlock::Connect(RingBlockElement& element) {
    element.OnSelectRing.Add(this, &RingsBlock::Wear);
    element.OnClick.Add(this, &RingsBlock::OnClickHandler);
}

void RingsBlock::OnClickHandler(const RingData& ring) {
    // The event carries the ring's data but not its element, which is needed for the point where
    // the bubble opens. It is found again by id.
    const auto clicked = std::ranges::find_if(
        elements, [&ring](const Ref<RingBlockElement>& element) { return element->RingId() == ring._id; });
    if (!descriptionController || clicked == elements.end()) return;
    descriptionController->ShowDescription((*clicked)->GetPointForDescription(), ring.description, ring.name);
}
