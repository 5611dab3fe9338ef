/*
 * Shows or hides a tab's page without a transition, and puts the animator to "Normal" only once
 * the page is active.
 */
#include "game/profile/screen/TabPlayerInfoPageBehavior.h"

#include "engine/scene/Animator.h"

void TabPlayerInfoPageBehavior::ShowAtOnce(bool isSeen) {
    Object().SetActive(isSeen);
    if (isSeen) Object().Get<Animator>()->Fire("Normal");
}
