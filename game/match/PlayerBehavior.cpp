/*
 * Switches a player's timeout particles, if the place has any.
 */
#include "game/match/PlayerBehavior.h"

void PlayerBehavior::SetTimeoutParticles(bool areOn) {
    if (timeoutParticles) timeoutParticles->SetActive(areOn);
}
