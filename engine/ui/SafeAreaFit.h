#pragma once
#include "engine/ui/Arranger.h"

#include <array>

// Lays its object over the part of the screen that no notch or round corner covers. Sides can be left out:
// there it ends with its parent.
class SafeAreaFit : public Arranger {
public:
    bool left = true;
    bool top = true;
    bool right = true;
    bool bottom = true;

    void Fields(FieldList& f) override;

protected:
    bool IsOutdated() override;
    void Arrange() override;

private:
    std::array<bool, 4> arranged{};
};
