/*
 * Turns a prize into a line for the log, with its type as a name, and binds its members to their
 * field names.
 */
#include "game/minigames/SpinwheelPrize.h"

#include "engine/scene/EnumNames.h"

#include <fmt/format.h>

std::string SpinwheelPrize::ToString() const {
    return fmt::format("Name: {}, id: {}, weight:{} Type :{} Ammount{}", Name, _id, weight,
                       EnumNames<MiniGamePrizeType>::Of(type), amount);
}

void SpinwheelPrize::Fields(FieldList& f) {
    f("type", type);
    f("Name", Name);
    f("amount", amount);
    f("_id", _id);
    f("weight", weight);
}
