#pragma once
#include "engine/scene/SceneObject.h"

class SpinWheelButtonAnimation;
class SpinWheelButtonDefaultView;

// Leads from the menu's games to the free spin of the day, and counts down to the next one. It is there while
// the server is.
class SpinWheelButton : public Component {
public:
    void OpenSpinWheelScene();

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Frame() override;

private:
    static bool IsWanted();
    void Show(bool isNow);
    Routine AskAndOpen();

    Ref<SceneObject> parent; // all that is seen of it
    Ref<SpinWheelButtonAnimation> animation;
    Ref<SpinWheelButtonDefaultView> defaultView;
    bool isActivated = false;
    Handle opening;
};
