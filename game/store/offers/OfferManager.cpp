#include "game/store/offers/OfferManager.h"

#include "engine/scene/Template.h"
#include "engine/text/Log.h"
#include "game/analytics/PurchaseAnalytics.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/services/Services.h"

#include <algorithm>

namespace {

std::string_view NameOf(const Ref<OfferProcessor>& processor) {
    return processor ? std::string_view(processor->ResourcePath()) : "none";
}

}

void OfferManager::Fields(FieldList& f) {
    f("offerProcessors", offerProcessors);
    f.Action("OnRemoteConfigFetchedHandler", &OfferManager::OnRemoteConfigFetchedHandler);
}

void OfferManager::Started() {
    // A second manager stays idle: it neither subscribes nor chooses.
    if (I) return;
    I = this;
    // All are initialised before the first is subscribed to, so a change reported during the
    // second loop meets a list that is ready.
    for (const Ref<OfferProcessor>& processor : offerProcessors) processor->Init();
    for (const Ref<OfferProcessor>& processor : offerProcessors) {
        processor->Subscribe();
        processor->OnAvailabilityChanged.Add(this, &OfferManager::InitNewOfferProccessor);
    }
    InitNewOfferProccessor();
}

void OfferManager::Destroyed() {
    if (I != this) return; // the offers are another one's
    for (const Ref<OfferProcessor>& processor : offerProcessors) {
        processor->Unsubscribe();
        processor->OnAvailabilityChanged.Remove(this, &OfferManager::InitNewOfferProccessor);
    }
    // Comes after the unsubscribing; otherwise a change in availability could choose an offer
    // again.
    UnsetCurrentProcessor();
}

void OfferManager::OnRemoteConfigFetchedHandler() {
    if (I == this) InitNewOfferProccessor();
}

// --- The choice

const std::string& OfferManager::OfferIdByRemoteConfig() const {
    return Services::Get<IDataService>()->RemoteConfig().OfferId;
}

// Asks the configuration afresh, so a new offer id or a lost availability makes the current choice
// count as outdated.
bool OfferManager::CurrentOfferByRemoteConfigSetAndAvailable() const {
    return currentOfferProcessor && currentOfferProcessor->OfferId() == OfferIdByRemoteConfig() &&
           currentOfferProcessor->IsAvailable();
}

// One that was chosen for want of a better one stays as long as it can.
void OfferManager::InitNewOfferProccessor() {
    Log::Info("OfferManager: InitNewOfferProccessor");
    if (CurrentOfferByRemoteConfigSetAndAvailable()) {
        Log::Info("OfferManager: InitNewOfferProccessor - CurrentOfferByRemoteConfigSetAndAvailable");
        return;
    }
    // The configured offer displaces a fallback as soon as it is available. With A and B in the
    // list and B current as a fallback, A's becoming available changes nothing unless the
    // configuration names A.
    if (const Ref<OfferProcessor> wanted = GetOfferProcessorByRemoteConfig()) {
        SetCurrentProcessor(wanted);
    } else if (currentOfferProcessor && currentOfferProcessor->IsAvailable()) {
        Log::Info("OfferManager: InitNewOfferProccessor, current:{} is still available",
                  NameOf(currentOfferProcessor));
    } else {
        // This may be none, and then the current offer is cleared.
        SetCurrentProcessor(GetFallbackProcessor());
    }
}

Ref<OfferProcessor> OfferManager::GetOfferProcessorByRemoteConfig() const {
    const std::string& id = OfferIdByRemoteConfig();
    const auto found = std::ranges::find_if(offerProcessors, [&](const Ref<OfferProcessor>& processor) {
        return processor->OfferId() == id && processor->IsAvailable();
    });
    const Ref<OfferProcessor> processor = found == offerProcessors.end() ? nullptr : *found;
    Log::Info("OfferManager: GetOfferProcessorByRemoteConfig, id:{}, processor:{}", id, NameOf(processor));
    return processor;
}

// The order of the list is the priority: the first available one wins.
Ref<OfferProcessor> OfferManager::GetFallbackProcessor() const {
    const auto found = std::ranges::find_if(
        offerProcessors, [](const Ref<OfferProcessor>& processor) { return processor->IsAvailable(); });
    const Ref<OfferProcessor> processor = found == offerProcessors.end() ? nullptr : *found;
    Log::Info("OfferManager: GetFallbackProcessor, processor:{}", NameOf(processor));
    return processor;
}

void OfferManager::SetCurrentProcessor(Ref<OfferProcessor> processor) {
    Log::Info("OfferManager: SetCurrentProcessor, current:{}, new:{}", NameOf(currentOfferProcessor),
              NameOf(processor));
    // Choosing the same one again raises no event, so listeners do not refresh for nothing.
    if (processor == currentOfferProcessor) return;
    currentOfferProcessor = processor;
    OnOfferUpdated.Raise();
}

// --- What it does

Ref<Template> OfferManager::GetBannerContent() const {
    return currentOfferProcessor ? currentOfferProcessor->BannerContent() : nullptr;
}

void OfferManager::PressBanner() {
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::Banner);
    // The reason for the purchase is set even when there is no offer to press.
    if (currentOfferProcessor) currentOfferProcessor->PressBanner();
}

bool OfferManager::ShowOfferUpsell(const Callback<>& afterBuy, const Callback<>& noAction,
                                   const Callback<>& buyPressAction) {
    return currentOfferProcessor && currentOfferProcessor->ShowOffer(afterBuy, noAction, buyPressAction);
}
