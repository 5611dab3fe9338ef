#include "game/profile/LevelInfo.h"

#include "engine/scene/SceneObject.h"
#include "engine/text/Log.h"

#include <algorithm>

void LevelInfoData::Fields(FieldList& f) {
    f("minLevel", minLevel);
    f("maxLevel", maxLevel);
    f("Name", Name);
}

void LevelInfo::Created() {
    if (!I) {
        I = this;
        return;
    }
    Log::Error("Cant have more then one LevelInfo");
    Object().Destroy();
}

const LevelInfoData& LevelInfo::GetData(int level) const {
    static const LevelInfoData none;
    if (levelDatas.empty()) return none;
    const auto found = std::ranges::find_if(levelDatas, [level](const LevelInfoData& data) {
        return data.minLevel <= level && level <= data.maxLevel;
    });
    return found != levelDatas.end() ? *found
                                     : *std::ranges::max_element(levelDatas, {}, &LevelInfoData::maxLevel);
}
