#pragma once
#include "game/store/offers/OfferProcessor.h"

// Playing without ads: as a VIP, where players can be one.
class NoAdsOffer : public OfferProcessor {
public:
    using OfferProcessor::OfferProcessor;

    void PressBanner() override;
    bool ShowOffer(const Callback<>& afterBuy, const Callback<>& noAction,
                   const Callback<>& buyPressAction) override;
};
