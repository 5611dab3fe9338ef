#pragma once
#include "engine/ui/Control.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PanelStyle.h"

#include <vector>

class Panel;

// How a button looks: the top of a tile that sinks while a finger presses it. It sits beside the panel that
// it changes, with the label and the icon inside it, and follows the control around it.
class ButtonFace : public Component {
public:
    PanelStyle style;
    PanelStyle disabledStyle; // the same one: the face does not change
    Color disabledInk;
    std::vector<Ref<Graphic>> ink; // labels and icons that take on the disabled colour

    void SetStyle(std::string_view name) { style = PanelStyle::Named(name); }

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Frame() override;
    void Disabled() override;

private:
    void Sink(float newDepth);
    void Show();
    void ShowInk(bool looksDisabled, float light);

    Ref<Control> control;
    Ref<Panel> panel;
    PanelStyle shownStyle;
    std::vector<Color> normalInk; // while it shows others
    float depth = 0;              // from 0 to 1; stays as it is without a control that is on
    float restHeight = 0;
    bool isDisabled = false;
};
