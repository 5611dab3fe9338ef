#include "engine/ui/Graphic.h"

Ref<Graphic> Graphic::At(glm::vec2) {
    return nullptr;
}

void Graphic::Enabled() {}

void Graphic::Disabled() {}

void Graphic::Fields(FieldList& f) {
    f("color", color);
    f("stopsPointers", stopsPointers);
}
