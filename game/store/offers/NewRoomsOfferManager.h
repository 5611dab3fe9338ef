#pragma once
#include "engine/scene/Component.h"
#include "game/store/offers/NewRoomsOfferInfo.h"

// Keeps an offer of new rooms until it has been shown, also when the game is closed meanwhile. A later one
// takes its place.
class NewRoomsOfferManager : public Component {
public:
    static inline Ref<NewRoomsOfferManager> I;

    // As the server has sent it. There may be no menu yet. False, and nothing changes, if it cannot be read.
    static bool SetOffer(std::string_view json);
    void DeleteOffer();

    bool HaveOffer() const { return offer.has_value(); }
    int PlayerCount() const { return offer->PlayerCount(); } // only if there is an offer
    ::SceneType SceneType() const { return offer->SceneType(); }

protected:
    void Created() override;

private:
    std::optional<NewRoomsOfferInfo> offer;
};
