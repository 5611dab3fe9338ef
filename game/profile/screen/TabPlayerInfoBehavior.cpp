#include "game/profile/screen/TabPlayerInfoBehavior.h"

#include "engine/ui/Toggle.h"
#include "game/profile/screen/TabPlayerInfoContainer.h"
#include "game/profile/screen/TabPlayerInfoPageBehavior.h"
#include "game/ui/DialogManager.h"

void TabPlayerInfoBehavior::Fields(FieldList& f) {
    TabBehavior::Fields(f);
    f("target", target);
}

void TabPlayerInfoBehavior::Press() {
    if (isChosen || TabPlayerInfoPageBehavior::IsAnimation()) return;
    TabBehavior::Press();
    DialogManager::Instance->HideLoading();
    Choose();
    tabPageContainer->Get<TabPlayerInfoContainer>()->OpenTab(target);
}

void TabPlayerInfoBehavior::Choose() {
    isChosen = true;
    Object().Get<Toggle>()->SetValue(true);
}
