#pragma once
#include "engine/scene/Actions.h"
#include "engine/scene/Event.h"
#include "engine/ui/Control.h"
#include "engine/ui/PassedDrag.h"

class ProgressBar;

// A number to choose by dragging a knob along a track.
class Slider : public Control, public IPointerClick, public IDragBegin, public IDrag, public IDragEnd {
public:
    float minimum = 0;
    float maximum = 1;
    float step = 0; // from one possible number to the next; 0: all are possible
    Ref<SceneObject> knob;
    Ref<ProgressBar> bar; // shows the same, if there is one
    Actions changed;      // with the new number
    Event<float> OnChanged;

    float Value() const { return value; }
    void SetValue(float newValue);

    void PointerClick(const PointerEvent& event) override;
    void DragBegin(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;
    void DragEnd(const PointerEvent& event) override;

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    void Follow(const PointerEvent& event);
    void Show();

    float value = 0;
    PassedDrag passedDrag;
};
