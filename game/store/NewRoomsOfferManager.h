#pragma once
#include "engine/scene/Component.h"
#include "game/social/RoomPromotionInfo.h"

#include <optional>

// Keeps an offer for new rooms until it has been shown.
class NewRoomsOfferManager : public Component {
public:
    static inline Ref<NewRoomsOfferManager> I;

    std::optional<RoomPromotionInfo> offer;

    bool HaveOffer() const { return offer.has_value(); }
    void DeleteOffer() { offer.reset(); }

protected:
    void Created() override {
        if (!I) I = this;
    }
};
