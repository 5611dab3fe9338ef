/*
 * Raises the shared member version whenever a graphic is enabled or disabled, so that batches
 * collect anew, and leaves hit tests to CanvasPainter.
 */
#include "engine/ui/Graphic.h"

#include "engine/ui/CanvasPainter.h"
#include "engine/ui/GraphicBatch.h"

Ref<Graphic> Graphic::At(glm::vec2 screenPoint) {
    return CanvasPainter::At(screenPoint);
}

void Graphic::Enabled() {
    ++GraphicBatch::membersVersion;
}

void Graphic::Disabled() {
    ++GraphicBatch::membersVersion;
}

void Graphic::Fields(FieldList& f) {
    f("color", color);
    f("stopsPointers", stopsPointers);
}
