/*
 * Plays the logo's leaving animation and destroys the object after that animation's length.
 */
#include "game/menu/MainLogoContainer.h"

#include "engine/scene/Animator.h"

void MainLogoContainer::Created() {
    animator = Object().Get<Animator>();
}

void MainLogoContainer::Leave(std::string_view way) {
    animator->Fire(way);
    Object().Destroy(animator->LengthOf(way));
}
