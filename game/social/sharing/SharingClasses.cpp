/*
 * Registers the four sharing components with the engine's class list.
 */
#include "game/social/sharing/SharingClasses.h"

#include "engine/scene/Classes.h"
#include "game/social/sharing/CopiedNote.h"
#include "game/social/sharing/ShareData.h"
#include "game/social/sharing/UINativeShareButton.h"

// The names are plain strings, so renaming a class in C++ leaves its registered name as it was.
void AddSharingClasses() {
    Classes::Add<CopiedNote>("CopiedNote");
    Classes::Add<ShareData>("ShareData");
    Classes::Add<UINativeShareButton>("UINativeShareButton");
    Classes::Add<UIShareButton>("UIShareButton");
}
