#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Fields.h"
#include "game/data/ShareEvent.h"
#include "game/data/player/RingType.h"

#include <string>

// A ring that can be won, as the catalogue has it.
struct RingData {
    std::string name;
    std::string description;
    RingType type = RingType::ZozudoRuvizi;
    Ref<Picture> sprite;
    std::string _id;
    ShareEvent shareEvent = ShareEvent::None;

    void Fields(FieldList& f);
};
