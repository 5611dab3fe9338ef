#include "engine/ui/ClipArea.h"

void ClipArea::Enabled() {}

void ClipArea::Disabled() {}
