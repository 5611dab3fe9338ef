/*
 * Registers the components of Higher or Lower, each under a string equal to its class name.
 * Templates refer to them by these strings, so a renamed class needs its old string kept or the
 * templates changed, and a new component needs a line here.
 */
#include "game/minigames/hilo/HiLoClasses.h"

#include "engine/scene/Classes.h"
#include "game/minigames/hilo/HiLoBone.h"
#include "game/minigames/hilo/HiLoBoneButtons.h"
#include "game/minigames/hilo/HiLoBoneProgress.h"
#include "game/minigames/hilo/HiLoBonesContainer.h"
#include "game/minigames/hilo/HiLoFullscreenWindowBehavior.h"
#include "game/minigames/hilo/HiLoRing.h"
#include "game/minigames/hilo/HiLoTutorialBlock.h"

void AddHiLoClasses() {
    Classes::Add<HiLoBone>("HiLoBone");
    Classes::Add<HiLoBoneButtons>("HiLoBoneButtons");
    Classes::Add<HiLoBoneProgress>("HiLoBoneProgress");
    Classes::Add<HiLoBonesContainer>("HiLoBonesContainer");
    Classes::Add<HiLoFullscreenWindowBehavior>("HiLoFullscreenWindowBehavior");
    Classes::Add<HiLoRing>("HiLoRing");
    Classes::Add<HiLoTutorialBlock>("HiLoTutorialBlock");
}
