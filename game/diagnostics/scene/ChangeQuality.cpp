/*
 * Moves the device's drawing quality one step up or down from its present value, and offers both
 * steps as named actions.
 */
#include "game/diagnostics/scene/ChangeQuality.h"

#include "engine/draw/Device.h"

void ChangeQuality::Increase() {
    Device::SetQuality(Device::Quality() + 1);
}
void ChangeQuality::Decrease() {
    Device::SetQuality(Device::Quality() - 1);
}

void ChangeQuality::Fields(FieldList& f) {
    f.Action("Increase", &ChangeQuality::Increase);
    f.Action("Decrease", &ChangeQuality::Decrease);
}
