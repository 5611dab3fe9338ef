#pragma once
#include "game/data/conditions/ICondition.h"

class IDataService;

// --- An offer to play without ads.

// Not for those who do already.
class PW6656_NewNoAdsUpsellFlowCondition : public ICondition {
public:
    explicit PW6656_NewNoAdsUpsellFlowCondition(IDataService& dataService) : dataService(dataService) {}

    bool Condition() const override;

private:
    IDataService& dataService;
};

class PW6656_NewUserCondition : public ICondition {
public:
    explicit PW6656_NewUserCondition(IDataService& dataService) : dataService(dataService) {}

    bool Condition() const override;

private:
    IDataService& dataService;
};
