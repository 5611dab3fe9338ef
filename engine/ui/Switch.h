#pragma once
#include "engine/scene/Tween.h"
#include "engine/ui/Panel.h"

// How a switch looks: its knob slides from one end of the track to the other, and both change their colours.
// It shows the toggle around it.
class Switch : public Component {
public:
    Ref<Panel> track;
    Ref<Panel> knob;
    float margin = 5; // between the knob and the end of the track
    PanelStyle trackOn;
    PanelStyle trackOff;
    PanelStyle knobOn;
    PanelStyle knobOff;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;

private:
    void Turn(bool isOn);
    void Show(float newShare);

    Tween slide;
    float share = 0; // of the way to the right
};
