#include "engine/ui/AspectFit.h"

void AspectFit::Fields(FieldList& f) {
    f("mode", mode);
    f("ratio", ratio);
}
