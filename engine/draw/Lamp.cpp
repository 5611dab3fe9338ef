/*
 * Whichever lamp was enabled last is the present one, for as long as it is active.
 */
#include "engine/draw/Lamp.h"

namespace {

Ref<Lamp> present;

}

Ref<Lamp> Lamp::Present() {
    return present && present->IsActive() ? present : nullptr;
}

void Lamp::Enabled() {
    present = this;
}

void Lamp::Fields(FieldList& f) {
    f("color", color);
    f("reach", reach);
    f("bright", bright);
    f("dark", dark);
    f("warmth", warmth);
}
