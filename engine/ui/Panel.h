#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/PanelStyle.h"

// A plate, a card, a button's face, a track, a ring. Its face is the object's rectangle; the edge and the
// shadow reach out of it.
//
//     <Panel style="paper"/>
//     <Panel style="plate" radius="28" borderColor="brass"/>
class Panel : public Graphic {
public:
    PanelStyle style;
    float fraction =
        1; // how much of it is seen, clockwise from the top: a ring runs out with its player's time

    void SetStyle(std::string_view name) { style = PanelStyle::Named(name); }

    void Fields(FieldList& f) override;

protected:
    bool IsOutdated() override;
    void Paint(Brush& brush) override;

private:
    PanelStyle paintedStyle;
    float paintedFraction = 1;
};
