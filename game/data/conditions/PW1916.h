#pragma once
#include "game/data/conditions/AbTestCondition.h"
#include "game/data/rooms/SceneType.h"

class PlayerData;

// --- The themes of the rooms open one after the other with the player's level.

using PW1916_AbTestCondition = AbTestCondition<&RemoteConfigData::LevelUnlockThemesFlow>;

// Whether a level opens a theme that the player has not been told of. So it is true once for each theme.
class PW1916_LevelEarnedCondition : public IIntCondition {
public:
    bool Condition(int level) const override;

    static int GetLevelBySceneType(SceneType sceneType);
    // The theme that was opened last at this level.
    static SceneType GetSceneTypeByLevel(int level);
};

// Whether a match has brought experience. It is told at the start of the match and forgotten after it.
class PW1916_XpEarnedCondition : public ICondition {
public:
    explicit PW1916_XpEarnedCondition(const PlayerData& player) : player(player) {}

    bool Condition() const override { return GetXpEarned() > 0; }
    int GetXpEarned() const; // -1 if it is not known

    int GetXpBefore() const;
    void SetXpBefore() const;
    void ResetXpBefore() const;

private:
    const PlayerData& player;
};
