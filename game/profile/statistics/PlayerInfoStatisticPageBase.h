#pragma once
#include "engine/scene/Component.h"

class IDataService;

// What the player has achieved and won. It is read anew each time the page opens.
class PlayerInfoStatisticPageBase : public Component {
protected:
    void Created() override;
    void Enabled() override;

    virtual void Init() {}

    Ref<IDataService> dataService;
};
