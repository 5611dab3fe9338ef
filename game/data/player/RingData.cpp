/*
 * Names the fields by which a catalogue ring is read and written.
 */
#include "game/data/player/RingData.h"

void RingData::Fields(FieldList& f) {
    f("name", name);
    f("description", description);
    f("type", type);
    f("sprite", sprite);
    f("_id", _id);
    f("shareEvent", shareEvent);
}
