#pragma once
#include "engine/ui/LayoutPart.h"

// Spreads the lines of a screen on tablets, which are higher for their width than phones.
class VerticalSpaces : public Component {
public:
    void Fields(FieldList& f) override;

protected:
    void Created() override { InitializeSize(); }

private:
    void InitializeSize();

    Ref<LayoutPart> firstCoupleSpaceSquare;
    Ref<LayoutPart> secondCoupleSpaceSquare;
    float firstSpaceValue = 0;
    float secondSpaceValue = 0;
};
