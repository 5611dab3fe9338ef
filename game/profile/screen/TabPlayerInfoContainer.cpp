#include "game/profile/screen/TabPlayerInfoContainer.h"

#include "engine/text/Log.h"
#include "game/profile/screen/EditAvatarButton.h"
#include "game/profile/screen/TabPlayerInfoPageBehavior.h"

#include <algorithm>

namespace {

TabPlayerInfoBehavior& TabOf(const TabContainer::TabTargetPair& pair) {
    return *pair.tab->Get<TabPlayerInfoBehavior>();
}

TabPlayerInfoPageBehavior& PageOf(const Ref<SceneObject>& page) {
    return *page->Get<TabPlayerInfoPageBehavior>();
}

}

void TabPlayerInfoContainer::Fields(FieldList& f) {
    TabContainer::Fields(f);
    f("editAvatarButton", editAvatarButton);
}

void TabPlayerInfoContainer::Enabled() {
    editAvatarButton->Show();
}

void TabPlayerInfoContainer::Disabled() {
    if (editAvatarButton) editAvatarButton->Hide();
}

void TabPlayerInfoContainer::Prepare() {
    for (const TabTargetPair& pair : tabTargetPairs) {
        const bool isFirst = &pair == &tabTargetPairs.front();
        isFirst ? TabOf(pair).Choose() : TabOf(pair).Unchoose();
        PageOf(pair.target).ShowAtOnce(isFirst);
    }
}

void TabPlayerInfoContainer::OpenTab(TabPlayerInfoBehavior::TabType target) {
    auto opened = std::ranges::find_if(
        tabTargetPairs, [=](const TabTargetPair& pair) { return TabOf(pair).target == target; });
    if (opened == tabTargetPairs.end()) opened = tabTargetPairs.begin();
    bool isNext = false;
    for (auto pair = tabTargetPairs.begin(); pair != tabTargetPairs.end(); ++pair) {
        if (pair == opened || !TabOf(*pair).IsChosen()) continue;
        isNext = isNext || opened < pair;
        TabOf(*pair).Unchoose();
        SwitchPages(opened->target, pair->target, isNext);
    }
    Log::Info("IsNext = {}", isNext);
}

void TabPlayerInfoContainer::SwitchPages(Ref<SceneObject> target, Ref<SceneObject> current, bool isNext) {
    PageOf(target).Show(isNext);
    PageOf(current).Hide(isNext);
}
