#pragma once
#include "game/data/conditions/ICondition.h"

class PlayerData;

// Whether the player has reached the level from which there is something. The first time, it also becomes due
// to tell him of it.
class LevelCondition : public ICondition {
public:
    bool Condition() const override;

    bool HaveToNotify() const;
    void SetHaveToNotify(bool haveToNotify) const;

protected:
    LevelCondition(const PlayerData& player, int level, std::string_view container)
        : player(player),
          level(level),
          container(container) {}

private:
    const PlayerData& player;
    int level;
    std::string_view container;
};
