#pragma once
#include "engine/ui/ScrollArea.h"

// Has a list at a certain place whenever it is switched on or off: at its top, say.
class ScrollToPositionTool : public Component {
public:
    void SetScrollPosition(float value); // from 0 to 1

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    Ref<ScrollArea> myScrollbar; // the one on the same object if none is set
    bool isOnEnable = false;
    bool isOnDisable = false;
    float OnEnableValue = 0;
    float OnDisableValue = 0;
};
