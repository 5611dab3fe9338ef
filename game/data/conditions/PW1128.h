#pragma once
#include "game/data/conditions/ICondition.h"

class IDataService;

// Players can be VIPs, and are marked as such.
class PW1128_VipStatusCondition : public ICondition {
public:
    explicit PW1128_VipStatusCondition(IDataService& dataService) : dataService(dataService) {}

    bool Condition() const override;

private:
    IDataService& dataService;
};
