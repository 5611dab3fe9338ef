#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/Component.h"

// The one warm lamp over a table. What lies below it is the brightest, and the cloth darkens towards the
// edges of the room.
class Lamp : public Component {
public:
    Color color = Color::Hex(0xFFC878);
    float reach = 1.28f;  // from below the lamp to where the cloth is darkest, for each unit of its height
    float bright = 1.3f;  // the cloth's colour is multiplied with this below the lamp
    float dark = 0.45f;   // and with this out of its reach
    float warmth = 0.09f; // how much of the lamp's own colour is seen on the cloth

    // The one that is on, or none.
    static Ref<Lamp> Present();

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
};
