#pragma once
#include "engine/scene/Callback.h"

class IDataService;

// Decides whether a player who has closed the offer of a subscription is offered matches without ads instead.
// The remote configuration says how often that happens, and how many times in all.
class NoAdsDownsellShowController {
public:
    explicit NoAdsDownsellShowController(Ref<IDataService> dataService) : dataService(dataService) {}

    // False if he is not, and then neither action comes.
    bool TryShow(const Callback<>& afterBuy, const Callback<>& noAction);

    // Each question counts.
    bool CheckFrequency() const;
    bool CheckCount() const;

private:
    int ShowFrequency() const; // 0: never, -1: each time, else each time after so many
    int ShowCount() const;     // -1: without end

    Ref<IDataService> dataService;
};
