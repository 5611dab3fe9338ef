/*
 * Disables the whole grid of small blocks when pressed, unless the button itself is disabled.
 * Enable and Disable set that flag and have the animator show the matching state.
 */
#include "game/shelf/menu/rooms/PlayersButtonScript.h"

#include "engine/scene/Animator.h"
#include "game/menu/cards/SmallBlocksGrid.h"

void PlayersButtonScript::Fields(FieldList& f) {
    f("grid", grid);
    f.Action("Press", &PlayersButtonScript::Press);
}

void PlayersButtonScript::Press() {
    // The press leaves isDisabled alone, so it is up to the caller of Disable to block further
    // presses.
    if (!isDisabled) grid->Get<SmallBlocksGrid>()->DisableAll();
}

void PlayersButtonScript::Enable() {
    isDisabled = false;
    Look("Normal");
}

void PlayersButtonScript::Disable() {
    isDisabled = true;
    Look("Disabled");
}

void PlayersButtonScript::Look(std::string_view state) const {
    // A button without an animator still works, just with no change of look.
    if (const Ref<Animator> animator = Object().Get<Animator>()) animator->Set(state, true);
}
