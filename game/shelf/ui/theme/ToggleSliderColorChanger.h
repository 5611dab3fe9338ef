#pragma once
#include "game/ui/theme/ToggleSlider.h"

// Shows one picture while a switch is on and another while it is off.
class ToggleSliderColorChanger : public Component {
public:
    Ref<ToggleSlider> toggleSlider;
    Ref<SceneObject> activeIcon;
    Ref<SceneObject> inactiveIcon;

    void Fields(FieldList& f) override {
        f("toggleSlider", toggleSlider);
        f("activeIcon", activeIcon);
        f("inactiveIcon", inactiveIcon);
    }

protected:
    void Created() override {
        toggleSlider->OnChanged.Add(this, &ToggleSliderColorChanger::OnToggleChange);
        OnToggleChange(toggleSlider->IsOn());
    }

private:
    void OnToggleChange(bool isOn) {
        activeIcon->SetActive(isOn);
        inactiveIcon->SetActive(!isOn);
    }
};
