#pragma once
#include "engine/scene/Tween.h"

class ToggleGroup;

// The plate under the chosen tab of a row; it slides to the next one. All tabs are equally wide, and the
// plate is the first child of the row, behind them.
class TabPlate : public Component {
protected:
    void Started() override;

private:
    void SlideTo(int tab);
    void Show(float tab);

    Ref<ToggleGroup> group;
    Tween slide;
    float shown = 0; // the tab it lies under; between two while it slides
};
