#pragma once
#include "engine/scene/Component.h"
#include "game/data/player/RingData.h"

#include <string_view>
#include <vector>

// The catalogue of the rings.
class RingInfo : public Component {
public:
    static inline Ref<RingInfo> I;

    std::vector<RingData> ringsData;

    std::vector<RingData> GetRings(RingType type) const;
    // Null if there is none with this id.
    const RingData* GetRing(std::string_view id) const;

    void Fields(FieldList& f) override { f("ringsData", ringsData); }

protected:
    void Created() override;
};
