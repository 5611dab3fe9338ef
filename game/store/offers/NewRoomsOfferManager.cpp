/*
 * Keeps the current offer both in memory and in the preferences, so that it outlives the game's
 * closing.
 */
#include "game/store/offers/NewRoomsOfferManager.h"

#include "engine/store/Preferences.h"
#include "game/basics/LogProvider.h"

namespace {

const EngineLog& logger = LogProvider::GetLogger("NewRoomsOfferManager");

}

void NewRoomsOfferManager::Created() {
    if (!I) I = this;
    logger.Info("[NewRoomsOfferManager:Start]");
    if (!Preferences::Has(NewRoomsOfferInfo::key)) {
        logger.Info("[NewRoomsOfferManager:Start] no offer found in Player Prefs");
        return;
    }
    offer = NewRoomsOfferInfo::Read(Preferences::Text(NewRoomsOfferInfo::key));
    // An entry that cannot be read is removed, or it would fail again at each start.
    if (!offer) NewRoomsOfferInfo().Delete();
}

bool NewRoomsOfferManager::SetOffer(std::string_view json) {
    logger.Info("[NewRoomsOfferManager:SetOffer] json={}", json);
    const std::optional<NewRoomsOfferInfo> info = NewRoomsOfferInfo::Read(json);
    if (!info) return false;
    // Saved first and without need of an instance: if there is none yet, Created finds the offer
    // later.
    info->Save();
    if (I) I->offer = info;
    return true;
}

void NewRoomsOfferManager::DeleteOffer() {
    logger.Info("[NewRoomsOfferManager:DeleteOffer]");
    // A fresh object will do, since the key is the same for all.
    NewRoomsOfferInfo().Delete();
    offer.reset();
}
