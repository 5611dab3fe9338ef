/*
 * Works out what a level costs in experience, how far a total reaches into it, and which badge
 * range it falls in. XpToLevel gives the cost of one level, CalculateCurrentXp adds up those
 * before it, and Progress combines the two. The first LevelInfo created serves as I.
 */
#include "game/profile/LevelInfo.h"

#include "engine/scene/SceneObject.h"
#include "engine/text/Log.h"

#include <algorithm>

namespace {

// Up to level 99 each takes as much more than the one before. Then they grow by a part of themselves, and at
// last no more.
constexpr int lastEvenLevel = 99;
constexpr int lastSteepLevel = 122;
constexpr int lastGrowingLevel = 200;
constexpr float highestXp = 99451;

}

void LevelInfoData::Fields(FieldList& f) {
    f("sprite", sprite);
    f("deltaY", deltaY);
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
    // It is handed out by reference, so it must outlive the call.
    static const LevelInfoData none;
    if (levelDatas.empty()) return none;
    const auto found = std::ranges::find_if(levelDatas, [level](const LevelInfoData& data) {
        return data.minLevel <= level && level <= data.maxLevel;
    });
    // A level below or between the ranges gets the highest one too.
    return found != levelDatas.end() ? *found
                                     : *std::ranges::max_element(levelDatas, {}, &LevelInfoData::maxLevel);
}

float LevelInfo::XpToLevel(int level) {
    if (level <= 0) return 0;
    if (level > lastGrowingLevel) return highestXp;
    // Level 1 takes 200, level 2 takes 350 and level 99 takes 14900. Level 100 then takes 5% more,
    // 15645.
    float xp = static_cast<float>(150 * std::min(level, lastEvenLevel) + 50);
    for (int i = lastEvenLevel + 1; i <= level; ++i) xp *= i <= lastSteepLevel ? 1.05f : 1.01f;
    return xp;
}

float LevelInfo::CalculateCurrentXp(int level) {
    float xp = 0;
    // Level 3 begins at 200 + 350 = 550.
    for (int i = 1; i < level; ++i) xp += XpToLevel(i);
    return xp;
}

float LevelInfo::CalculateXpForLevel(int level) {
    return CalculateCurrentXp(std::max(level, 1) + 1);
}

LevelProgress LevelInfo::Progress(int level, int xpAmount) {
    const float needed = XpToLevel(level);
    // At level 3 an amount of 800 gives 250 of 500, so 0.5. The fraction is not clamped: an amount
    // from before the level began makes it negative.
    const int earned = static_cast<int>(static_cast<float>(xpAmount) - CalculateCurrentXp(level));
    return {earned, static_cast<int>(needed), needed > 0 ? static_cast<float>(earned) / needed : 0};
}
