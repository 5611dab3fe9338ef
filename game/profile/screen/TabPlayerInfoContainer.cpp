/*
 * Sets the tabs and their pages back to the first pair, opens the page for a tab, and shows the
 * pencil while the tabs are enabled.
 */
#include "game/profile/screen/TabPlayerInfoContainer.h"

#include "engine/text/Log.h"
#include "game/profile/screen/EditAvatarButton.h"
#include "game/profile/screen/TabPlayerInfoPageBehavior.h"

void TabPlayerInfoContainer::Fields(FieldList& f) {
    TabContainer::Fields(f);
    f("editAvatarButton", editAvatarButton);
}

void TabPlayerInfoContainer::Enabled() {
    editAvatarButton->Show();
}

void TabPlayerInfoContainer::Disabled() {
    // The button may be gone by now, so this is checked here.
    if (editAvatarButton) editAvatarButton->Hide();
}

void TabPlayerInfoContainer::Prepare() {
    for (const TabTargetPair& pair : tabTargetPairs) {
        // Told by its place in the list, not by the type of its tab.
        const bool isFirst = &pair == &tabTargetPairs.front();
        TabPlayerInfoBehavior& tab = *pair.tab->Get<TabPlayerInfoBehavior>();
        isFirst ? tab.Choose() : tab.Unchoose();
        pair.target->Get<TabPlayerInfoPageBehavior>()->ShowAtOnce(isFirst);
    }
}

void TabPlayerInfoContainer::OpenTab(TabPlayerInfoBehavior::TabType target) {
    // The page is opened within this call: without the log line no tab would open.
    Log::Info("IsNext = {}", OpenPage<TabPlayerInfoBehavior>(target));
}
