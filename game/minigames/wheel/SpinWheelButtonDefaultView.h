#pragma once
#include "engine/scene/SceneObject.h"

class Text;
class UserData;

// Counts down to the next free token, and says once it is there.
class SpinWheelButtonDefaultView : public Component {
public:
    void Activate(bool isNow);

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void TakeProfile(const UserData&) { Activate(isActive); }
    static bool IsThere();
    Routine CountDown();
    void ShowCounter(bool isCounting) const;

    Ref<Text> counterText;
    Ref<SceneObject> freeSpinSubTitleGo; // says what the counter counts
    Ref<SceneObject> availableTextGo;
    bool isActive = false;
    Handle counter;
};
