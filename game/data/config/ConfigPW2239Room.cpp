/*
 * Names each field for the FieldList, in the order of declaration.
 */
#include "game/data/config/ConfigPW2239Room.h"

void ConfigPW2239Room::Fields(FieldList& f) {
    f("Simple", Simple);
    f("Easy", Easy);
    f("Medium", Medium);
    f("Guru", Guru);
    f("Master", Master);
    f("Master2", Master2);
}
