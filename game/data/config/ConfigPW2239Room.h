#pragma once
#include "engine/scene/Fields.h"

#include <string>

// How often each kind of bot sits down in a room.
struct ConfigPW2239Room {
    std::string Simple;
    std::string Easy;
    std::string Medium;
    std::string Guru;
    std::string Master;
    std::string Master2;

    void Fields(FieldList& f);
};
