#include "engine/ui/SafeAreaFit.h"

void SafeAreaFit::Fields(FieldList& f) {
    f("left", left);
    f("top", top);
    f("right", right);
    f("bottom", bottom);
}
