#pragma once
#include "engine/scene/Component.h"

class IDataService;
class Text;

// Counts down to the next videos with free chips, once all four have been watched.
class FreeRewardTextTimer : public Component {
public:
    void Construct(Ref<IDataService> newDataService) { dataService = newDataService; }
    void CheckTimer(); // whether it is seen

    void Fields(FieldList& f) override;

protected:
    void Frame() override;

private:
    Ref<SceneObject> timerGo;
    Ref<Text> timerText;
    Ref<IDataService> dataService;
    int previousSeconds = -1;
};
