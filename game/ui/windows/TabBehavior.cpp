/*
 * Binds the tab's fields and its "Press" action by name; the base press does no more than play a
 * click.
 */
#include "game/ui/windows/TabBehavior.h"

#include "engine/ui/Image.h"
#include "game/ui/sound/SoundManager.h"

void TabBehavior::Fields(FieldList& f) {
    f("tabPageContainer", tabPageContainer);
    f("gradient", gradient);
    f("isChosen", isChosen);
    f.Action("Press", &TabBehavior::Press);
}

void TabBehavior::Press() {
    SoundManager::PlayOneShot(SoundEffectType::TabClick);
}
