#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/Component.h"

class Canvas;
class Panel;

// The ring around a portrait, which runs down with the time for a turn: green, yellow, red.
class PlayerHalo : public Component {
public:
    void ResetHalo(); // unseen
    void SetFillAmount(float fillAmount);
    Color GetColorForLerp(float fillAmount) const;

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    Ref<Panel> halo;
    Ref<Canvas> canvas;
    Color greenColor;
    Color yellowColor;
    Color redColor;
};
