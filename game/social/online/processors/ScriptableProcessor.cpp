/*
 * Binds the priority and the pattern to their names in the data.
 */
#include "game/social/online/processors/ScriptableProcessor.h"

void ScriptableProcessor::Fields(FieldList& f) {
    f("priority", priority);
    f("pattern", pattern);
}
