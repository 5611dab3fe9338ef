/*
 * Registers the scratch card's components under their class names, the strings by which templates
 * find them. ScratcherBlockInfo has no include of its own here; its declaration arrives through
 * one of the other headers.
 */
#include "game/minigames/scratch/ScratchClasses.h"

#include "engine/scene/Classes.h"
#include "game/minigames/scratch/ScratcherFullscreenWindowBehavior.h"
#include "game/minigames/scratch/ScratcherMaskBehavior.h"
#include "game/minigames/scratch/ScratcherTutorialBlock.h"
#include "game/minigames/scratch/ScratcherWindow.h"

void AddScratchClasses() {
    Classes::Add<ScratcherBlockInfo>("ScratcherBlockInfo");
    Classes::Add<ScratcherFullscreenWindowBehavior>("ScratcherFullscreenWindowBehavior");
    Classes::Add<ScratcherMaskBehavior>("ScratcherMaskBehavior");
    Classes::Add<ScratcherTutorialBlock>("ScratcherTutorialBlock");
    Classes::Add<ScratcherWindow>("ScratcherWindow");
}
