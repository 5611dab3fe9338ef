#pragma once
#include "engine/scene/Actions.h"
#include "engine/scene/Event.h"
#include "engine/ui/Control.h"

// Something to press. What happens then is wired in the template (click="#menu.Open(Store)") or added by
// code.
class Button : public Control, public IPointerClick {
public:
    Actions click;
    Event<> OnClick;
    float pause = 0; // seconds after a click in which no other counts

    // As if it had been pressed; does nothing while it does not react.
    void Click();

    void PointerClick(const PointerEvent& event) override;

    void Fields(FieldList& f) override;

private:
    double pauseEnd = 0;
};
