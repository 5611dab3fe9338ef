#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"

#include <string>
#include <vector>

// A range of levels with one name and one badge.
struct LevelInfoData {
    Ref<Picture> sprite;
    float deltaY = 0; // how far the badge is moved down, in its heights
    int minLevel = 0;
    int maxLevel = 0;
    std::string Name; // the key of its text

    void Fields(FieldList& f);
};

// How far a player has come within his level.
struct LevelProgress {
    int earned = 0;
    int needed = 0;
    float fraction = 0;
};

// What the players' levels are called, and how much experience each of them takes.
class LevelInfo : public Component {
public:
    static inline Ref<LevelInfo> I;

    std::vector<LevelInfoData> levelDatas;

    // The range that holds the level, else the highest.
    const LevelInfoData& GetData(int level) const;

    static float XpToLevel(int level);           // what the level takes
    static float CalculateCurrentXp(int level);  // with how much it begins
    static float CalculateXpForLevel(int level); // and ends
    static LevelProgress Progress(int level, int xpAmount);

    void Fields(FieldList& f) override { f("levelDatas", levelDatas); }

protected:
    void Created() override;
};
