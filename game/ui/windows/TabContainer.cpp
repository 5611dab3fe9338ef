/*
 * Swaps the page of the chosen tab for the opened one and reports whether the move goes back in
 * the row.
 */
#include "game/ui/windows/TabContainer.h"

#include "game/ui/windows/TabBehavior.h"
#include "game/ui/windows/TabPageBehavior.h"

bool TabContainer::OpenPage(const TabTargetPair& opened) {
    bool isNext = false;
    for (const TabTargetPair& pair : tabTargetPairs) {
        TabBehavior& tab = *pair.tab->Get<TabBehavior>();
        if (&pair == &opened || !tab.IsChosen()) continue;
        // Both are elements of tabTargetPairs, so their addresses give their order: from tab 2 to
        // tab 0 this is true.
        isNext = isNext || &opened < &pair;
        tab.Unchoose();
        SwitchPages(opened.target, pair.target, isNext);
    }
    return isNext;
}

void TabContainer::SwitchPages(Ref<SceneObject> target, Ref<SceneObject> current, bool isNext) {
    target->Get<TabPageBehavior>()->Show(isNext);
    current->Get<TabPageBehavior>()->Hide(isNext);
}
