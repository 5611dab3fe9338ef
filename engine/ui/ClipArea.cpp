/*
 * Raises the batches' shared version whenever an area starts or stops clipping.
 */
#include "engine/ui/ClipArea.h"

#include "engine/ui/GraphicBatch.h"

void ClipArea::Enabled() {
    ++GraphicBatch::membersVersion;
}

void ClipArea::Disabled() {
    ++GraphicBatch::membersVersion;
}
