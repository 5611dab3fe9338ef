#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/store/offers/OfferProcessor.h"

#include <string>
#include <vector>

// Chooses the one offer that the game makes at present: that of the remote configuration, or else the first
// in the list that is for this player. It stands on the menu's banner, and comes after every third advert.
// Without any in the list, nothing is offered.
class OfferManager : public Component {
public:
    static inline Ref<OfferManager> I;
    static inline Event<> OnOfferUpdated; // another one, or none

    std::vector<Ref<OfferProcessor>> offerProcessors;

    const std::string& OfferIdByRemoteConfig() const;
    bool CurrentOfferByRemoteConfigSetAndAvailable() const;

    Ref<Template> GetBannerContent() const; // none if there is nothing to show
    void PressBanner();
    // False if nothing opens; none of the callbacks comes then. Otherwise noAction comes when the player has
    // closed it.
    bool ShowOfferUpsell(const Callback<>& afterBuy, const Callback<>& noAction,
                         const Callback<>& buyPressAction = {});

    void OnRemoteConfigFetchedHandler();
    void UnsetCurrentProcessor() { SetCurrentProcessor({}); }

    void Fields(FieldList& f) override;

protected:
    void Started() override;
    void Destroyed() override;

private:
    void InitNewOfferProccessor();
    Ref<OfferProcessor> GetOfferProcessorByRemoteConfig() const;
    Ref<OfferProcessor> GetFallbackProcessor() const;
    void SetCurrentProcessor(Ref<OfferProcessor> processor);

    Ref<OfferProcessor> currentOfferProcessor;
};
