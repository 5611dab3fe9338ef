/*
 * Keeps whether an offer is open to the player and tells listeners when that changes. Init clears
 * the state, Subscribe listens to player updates, and each update runs CheckAvailability and
 * passes the answer to SetAvailability. Until the first update after Init the offer counts as
 * unavailable.
 */
#include "game/store/offers/OfferProcessor.h"

#include "engine/scene/Template.h"
#include "engine/text/Log.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"

void OfferProcessor::Fields(FieldList& f) {
    f("offerId", offerId);
    f("bannerContent", bannerContent);
}

void OfferProcessor::Init() {
    // Raises no event, so listeners don't hear of this reset.
    isAvailable = profileInfoReceived = false;
}

void OfferProcessor::Subscribe() {
    Services::Get<IDataService>()->Player().OnUpdated.Add(this, &OfferProcessor::OnPlayerDataUpdatedHandler);
}
void OfferProcessor::Unsubscribe() {
    Services::Get<IDataService>()->Player().OnUpdated.Remove(this,
                                                             &OfferProcessor::OnPlayerDataUpdatedHandler);
}

bool OfferProcessor::CheckAvailability() const {
    return !Services::Get<IDataService>()->User().noAds;
}

void OfferProcessor::OnPlayerDataUpdatedHandler(const PlayerData&) {
    Log::Info("OfferProcessor.{}: OnPlayerDataUpdatedHandler", ResourcePath());
    // Set before the check, so that an override of CheckAvailability and the listeners already
    // find it true.
    profileInfoReceived = true;
    SetAvailability(CheckAvailability());
}

void OfferProcessor::SetAvailability(bool value) {
    Log::Info("OfferProcessor.{}: SetAvailability from {} to {}", ResourcePath(),
              isAvailable ? "True" : "False", value ? "True" : "False");
    // An update that leaves the answer as it was raises nothing; after Init, a first answer of
    // false is silent too.
    if (value == isAvailable) return;
    isAvailable = value;
    OnAvailabilityChanged.Raise();
}

bool OfferProcessor::CanOpenScreens() {
    return !Situation::LostConnectionMain() && DialogManager::Instance;
}
