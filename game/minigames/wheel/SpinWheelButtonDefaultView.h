#pragma once
#include "engine/scene/SceneObject.h"

class Text;

// Counts down to the next free token, and says once it is there.
class SpinWheelButtonDefaultView : public Component {
public:
    void Activate(bool isActive);

    void Fields(FieldList& f) override;

private:
    static bool IsThere();
    Routine CountDown();
    void ShowCounter(bool isCounting) const;

    Ref<Text> counterText;
    Ref<SceneObject> freeSpinSubTitleGo; // says what the counter counts
    Ref<SceneObject> availableTextGo;
    Handle counter;
};
