#pragma once
#include "engine/scene/Component.h"

#include <string>
#include <vector>

// A range of levels with one name.
struct LevelInfoData {
    int minLevel = 0;
    int maxLevel = 0;
    std::string Name; // the key of its text

    void Fields(FieldList& f);
};

// What the players' levels are called.
class LevelInfo : public Component {
public:
    static inline Ref<LevelInfo> I;

    std::vector<LevelInfoData> levelDatas;

    // The range that holds the level, else the highest.
    const LevelInfoData& GetData(int level) const;

    void Fields(FieldList& f) override { f("levelDatas", levelDatas); }

protected:
    void Created() override;
};
