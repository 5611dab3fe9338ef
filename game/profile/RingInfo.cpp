/*
 * Keeps the ring catalogue and looks rings up by type or by id. The first RingInfo created stays
 * as I.
 */
#include "game/profile/RingInfo.h"

#include "engine/text/Log.h"

#include <algorithm>
#include <iterator>

void RingInfo::Created() {
    if (!I) I = this;
}

std::vector<RingData> RingInfo::GetRings(RingType type) const {
    // These are copies in the catalogue's order; the list is empty if no ring has the type.
    std::vector<RingData> rings;
    std::ranges::copy_if(ringsData, std::back_inserter(rings),
                         [type](const RingData& ring) { return ring.type == type; });
    return rings;
}

const RingData* RingInfo::GetRing(std::string_view id) const {
    const auto found = std::ranges::find(ringsData, id, &RingData::_id);
    // Points into ringsData, so it holds only until that list changes.
    if (found != ringsData.end()) return &*found;
    if (!id.empty()) Log::Info("No ring with ID : {}", id); // else nobody means one
    return nullptr;
}
