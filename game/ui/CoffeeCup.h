#pragma once
#include "engine/scene/Component.h"

// The cup on the café table. Where one screen leads to another with a cup at the same place, it stays there.
class CoffeeCup : public Component {
public:
    bool StandsOnAnother() const;

protected:
    void Enabled() override;
    void Disabled() override;
};
