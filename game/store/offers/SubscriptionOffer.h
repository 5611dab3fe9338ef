#pragma once
#include "game/store/offers/OfferProcessor.h"

// Becoming a VIP. Who declines may be offered to play without ads instead.
class SubscriptionOffer : public OfferProcessor {
public:
    using OfferProcessor::OfferProcessor;

    void PressBanner() override;
    bool ShowOffer(const Callback<>& afterBuy, const Callback<>& noAction,
                   const Callback<>& buyPressAction) override;
};
