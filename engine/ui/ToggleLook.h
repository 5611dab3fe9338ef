#pragma once
#include "engine/scene/Tween.h"
#include "engine/ui/Graphic.h"

// Shows whether the toggle around it is on: by a mark that is there only then, and by the colour of its
// label.
class ToggleLook : public Component {
public:
    Ref<SceneObject> mark;
    Ref<Graphic> ink;
    Color onColor;
    Color offColor;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;

private:
    void Turn(bool isOn);

    Tween fade;
};
