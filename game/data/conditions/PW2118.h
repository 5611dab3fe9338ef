#pragma once
#include "game/data/LiveOpsData.h"
#include "game/data/conditions/LevelCondition.h"

// --- Live events, in which matches bring more than usual, from the third level on.

class PW2118_LevelCondition : public LevelCondition {
public:
    static constexpr int Level = 3;

    explicit PW2118_LevelCondition(const PlayerData& player)
        : LevelCondition(player, Level, "PW2118_LevelCondition") {}
};

// Whether the event still has to be shown at a start of the game today, by UTC.
class PW2118_StartAppShowCondition : public ICondition {
public:
    bool Condition() const override;
    void SetTodayTry() const;
};

// Whether the player has won something more that he was not shown yet.
class PW2118_HasCollectedCondition : public ICondition {
public:
    bool Condition() const override { return GetMainCollectionValue() > 0; }

    // By the bonus of that day. What another day's has given before, and he was not shown, is no longer told.
    void CollectMain(int value, LiveOpsData::Type type) const;
    void CollectAdditional(int value) const { Collect("additional", value); }
    int GetMainCollectionValue() const;
    LiveOpsData::Type GetType() const;
    int GetAdditionalCollectionValue() const;
    void Reset() const;

private:
    static void Collect(std::string_view key, int value);
};
