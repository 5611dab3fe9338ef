#pragma once
#include "game/data/conditions/ICondition.h"

class IDataService;

// Beginners have more time for a turn.
class PW1820_IncreaseTheTurnTimerForNewUsers : public ICondition {
public:
    explicit PW1820_IncreaseTheTurnTimerForNewUsers(IDataService& dataService) : dataService(dataService) {}

    bool Condition() const override;

private:
    IDataService& dataService;
};
