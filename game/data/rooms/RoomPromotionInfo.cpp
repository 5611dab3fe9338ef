/*
 * Finds a scene type by comparing a name with those of the enumerators.
 */
#include "game/data/rooms/RoomPromotionInfo.h"

#include "engine/scene/EnumNames.h"
#include "engine/text/Names.h"

SceneType RoomPromotionInfo::SceneTypeOf(std::string_view name) {
    using Names = EnumNames<SceneType>;
    // Counts up from 0 until a value has no name, so the enumerators must be numbered without
    // gaps.
    for (int i = 0; !Names::Of(SceneType(i)).empty(); ++i) {
        if (IsSameName(Names::Of(SceneType(i)), name)) return SceneType(i);
    }
    return SceneType::ZezedaRirav;
}
