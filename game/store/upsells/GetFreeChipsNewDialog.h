#pragma once
#include "engine/scene/Component.h"

class FreeChipsController;

// The page of the free-chips window with the four videos. It is as new each time it is seen.
class GetFreeChipsNewDialog : public Component {
public:
    void HideFreeChipsDialog(); // leaves the window

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    Ref<FreeChipsController> freeChipsController;
};
