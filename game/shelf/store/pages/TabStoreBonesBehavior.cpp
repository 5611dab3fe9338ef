/*
 * Keeps a tab's chosen state, animator and button in step, and has the container open the page of
 * its target. Choose changes the tab alone; the page opens only through Press.
 */
#include "game/shelf/store/pages/TabStoreBonesBehavior.h"

#include "engine/scene/Animator.h"
#include "engine/ui/Button.h"
#include "game/shelf/store/pages/TabStoreContainer.h"
#include "game/store/pages/TabStorePageBehavior.h"

void TabStoreBonesBehavior::Fields(FieldList& f) {
    TabBehavior::Fields(f);
    f("target", target);
}

void TabStoreBonesBehavior::Started() {
    // Applies the look to a tab that was marked as chosen before it started.
    if (isChosen) Choose();
}

void TabStoreBonesBehavior::Press() {
    // Leaves before any state changes, so a press during a page animation has no effect at all.
    if (isChosen || TabStorePageBehavior::IsAnimation()) return;
    TabBehavior::Press();
    Choose();
    tabPageContainer->Get<TabStoreContainer>()->Open(target);
}

void TabStoreBonesBehavior::Choose() {
    Show(true, "Chosen");
}

void TabStoreBonesBehavior::Unchoose() {
    Show(false, "Normal");
}

void TabStoreBonesBehavior::Show(bool isChosenNow, std::string_view look) {
    isChosen = isChosenNow;
    Object().Get<Animator>()->Set(look, true);
    Object().Get<Button>()->isInteractable = !isChosen;
}
