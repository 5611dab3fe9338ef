/*
 * Registers the component classes of the player's screen, each under a string that equals its
 * class name. Templates refer to a component by that string, so a class that gets another name in
 * the code must keep its string here, or the templates must change with it.
 */
#include "game/profile/screen/PlayerScreenClasses.h"

#include "engine/scene/Classes.h"
#include "game/profile/screen/ActiveCharm.h"
#include "game/profile/screen/BonesContainerBehavior.h"
#include "game/profile/screen/EditAvatarButton.h"
#include "game/profile/screen/PlayerAvatarPage.h"
#include "game/profile/screen/PlayerAvatarPageElement.h"
#include "game/profile/screen/PlayerFullscreenWindowBehavior.h"
#include "game/profile/screen/TabPlayerInfoContainer.h"
#include "game/profile/screen/TabPlayerInfoPageBehavior.h"

void AddPlayerScreenClasses() {
    Classes::Add<ActiveCharm>("ActiveCharm");
    Classes::Add<BonesContainerBehavior>("BonesContainerBehavior");
    Classes::Add<EditAvatarButton>("EditAvatarButton");
    Classes::Add<PlayerAvatarPage>("PlayerAvatarPage");
    Classes::Add<PlayerAvatarPageElement>("PlayerAvatarPageElement");
    Classes::Add<PlayerFullscreenWindowBehavior>("PlayerFullscreenWindowBehavior");
    // Its header comes in through PlayerFullscreenWindowBehavior.h, and that of
    // TabPlayerInfoBehavior through TabPlayerInfoContainer.h.
    Classes::Add<PlayerScreenSubPageBehavior>("PlayerScreenSubPageBehavior");
    Classes::Add<TabPlayerInfoBehavior>("TabPlayerInfoBehavior");
    Classes::Add<TabPlayerInfoContainer>("TabPlayerInfoContainer");
    Classes::Add<TabPlayerInfoPageBehavior>("TabPlayerInfoPageBehavior");
}
