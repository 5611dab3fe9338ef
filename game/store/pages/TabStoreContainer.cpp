/*
 * Opens store tabs by their type and moves between their pages. Open takes the choice away from
 * the other chosen tab and slides its page out while the new one comes in.
 */
#include "game/store/pages/TabStoreContainer.h"

#include "game/store/pages/TabStorePageBehavior.h"

#include <algorithm>

namespace {

TabStoreBonesBehavior& TabOf(const TabContainer::TabTargetPair& pair) {
    return *pair.tab->Get<TabStoreBonesBehavior>();
}

}

void TabStoreContainer::Prepare() {
    TabOf(tabTargetPairs.front()).Choose();
}

void TabStoreContainer::Open(TabStoreBonesBehavior::TabType type) {
    auto opened = std::ranges::find_if(tabTargetPairs,
                                       [=](const TabTargetPair& pair) { return TabOf(pair).target == type; });
    // A type that no tab has opens the first tab.
    if (opened == tabTargetPairs.end()) opened = tabTargetPairs.begin();
    for (auto pair = tabTargetPairs.begin(); pair != tabTargetPairs.end(); ++pair) {
        if (pair == opened || !TabOf(*pair).IsChosen()) continue;
        TabOf(*pair).Unchoose();
        // The last argument is true if the opened tab stands before the one being left: going from
        // tab 2 to tab 0 plays "ShowPrev" and "HideNext".
        SwitchPages(opened->target, pair->target, opened < pair);
    }
}

void TabStoreContainer::SwitchPages(Ref<SceneObject> target, Ref<SceneObject> current, bool isNext) {
    target->Get<TabStorePageBehavior>()->Show(isNext);
    current->Get<TabStorePageBehavior>()->Hide(isNext);
}
