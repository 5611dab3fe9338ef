/*
 * Finds the words for an event in a list filled through Fields, and turns the ring last won into
 * the event that tells of it.
 */
#include "game/social/sharing/ShareData.h"

#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/profile/RingInfo.h"
#include "game/services/Services.h"

#include <algorithm>

void ShareElement::Fields(FieldList& f) {
    f("shareEvent", shareEvent);
    f("title", title);
    f("description", description);
}

void ShareData::Created() {
    // The first one created stays the one that others reach; a later one changes nothing.
    if (!I) I = this;
}

const ShareElement* ShareData::GetShareData(ShareEvent event) const {
    const auto found = std::ranges::find(shareElements, event, &ShareElement::shareEvent);
    return found == shareElements.end() ? nullptr : &*found;
}

ShareEvent ShareData::GetShareRingData() {
    const std::string& id = Services::Get<IDataService>()->Settings().OldUiFlow.WonRingId;
    // An empty id or a missing RingInfo leaves the ring null, and then UnlockedRingZozudo1 is
    // shared.
    const RingData* ring = id.empty() || !RingInfo::I ? nullptr : RingInfo::I->GetRing(id);
    return ring ? ring->shareEvent : ShareEvent::UnlockedRingZozudo1;
}
