/*
 * Marks the first tab as chosen, so the list of tabs must not be empty.
 */
#include "game/shelf/store/pages/TabStoreContainer.h"

void TabStoreContainer::Prepare() {
    tabTargetPairs.front().tab->Get<TabStoreBonesBehavior>()->Choose();
}
