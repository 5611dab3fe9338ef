/*
 * Compares the player's level with the one in the remote config, and keeps an entry once he has
 * been told.
 */
#include "game/data/conditions/PW1930.h"

#include "game/basics/SecretValues.h"
#include "game/data/player/PlayerData.h"

namespace {

constexpr std::string_view container = "PW1930_EarnedNeededLevelCondition";

}

bool PW1930_EarnedNeededLevelCondition::Condition() const {
    // Marks it as told, so Condition has to be asked before HaveToShowUnlockedDrawBlock.
    if (remoteConfig.UnlockDrawAndBlockLevel <= 1 && HaveToShowUnlockedDrawBlock()) SetShowed();
    return player.Level() >= remoteConfig.UnlockDrawAndBlockLevel;
}

bool PW1930_EarnedNeededLevelCondition::HaveToShowUnlockedDrawBlock() const {
    return !SecretValues(container).Has("unlock");
}
void PW1930_EarnedNeededLevelCondition::SetShowed() const {
    SecretValues(container).Keep("unlock", true);
}
