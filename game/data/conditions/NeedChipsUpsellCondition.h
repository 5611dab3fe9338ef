#pragma once
#include "game/data/conditions/ICondition.h"

// Whether a player without enough chips is offered some: again from the third day after his last answer on.
// Before that, the store's header tells him.
class NeedChipsUpsellCondition : public ICondition {
public:
    bool Condition() const override;
    void SetPurchaseDate() const;

    bool NeedToFormatStoreHeader() const;
    void SetNeedToFormatStoreHeader(bool isNeeded) const;
};
