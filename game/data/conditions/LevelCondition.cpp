/*
 * Compares the player's level with a fixed one, and keeps in a container whether he is still to be
 * told.
 */
#include "game/data/conditions/LevelCondition.h"

#include "game/basics/SecretValues.h"
#include "game/data/player/PlayerData.h"

bool LevelCondition::Condition() const {
    if (player.Level() < level) return false;
    // Only while there is no entry, or each call would undo SetHaveToNotify(false).
    if (!SecretValues(container).Has("notify")) SetHaveToNotify(true);
    return true;
}

bool LevelCondition::HaveToNotify() const {
    return SecretValues(container).Get<bool>("notify");
}
void LevelCondition::SetHaveToNotify(bool haveToNotify) const {
    SecretValues(container).Keep("notify", haveToNotify);
}
