/*
 * Fills in the usual texts and then the ring's picture; if the ring isn't found, only the image is
 * switched off.
 */
#include "game/ui/dialogs/NewRingDialog.h"

#include "engine/ui/Image.h"
#include "game/profile/RingInfo.h"

void NewRingDialog::Fields(FieldList& f) {
    UniversalDialog::Fields(f);
    f("ringImage", ringImage);
}

void NewRingDialog::Initialize(std::string_view id, const DialogTexts& texts) {
    UniversalDialog::Initialize(texts);
    const RingData* ring = RingInfo::I ? RingInfo::I->GetRing(id) : nullptr;
    ringImage->Object().SetActive(ring);
    if (ring) ringImage->picture = ring->sprite;
}
