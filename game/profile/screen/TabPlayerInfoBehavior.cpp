/*
 * Turns a tap into a change of tab: after its checks the tab marks itself as chosen, sets its
 * toggle and has the container open the page for its target.
 */
#include "game/profile/screen/TabPlayerInfoBehavior.h"

#include "engine/ui/Toggle.h"
#include "game/profile/screen/TabPlayerInfoContainer.h"
#include "game/profile/screen/TabPlayerInfoPageBehavior.h"
#include "game/social/friends/FriendsEntrance.h"
#include "game/social/signin/SocialManager.h"

void TabPlayerInfoBehavior::Fields(FieldList& f) {
    TabBehavior::Fields(f);
    f("target", target);
}

void TabPlayerInfoBehavior::Press() {
    if (isChosen || TabPlayerInfoPageBehavior::IsAnimation()) return;
    const Ref<SocialManager> social = SocialManager::instance;
    if (target == TabType::Friends && social && social->CanShowFacebookPopup()) return AuthFacebook();
    TabBehavior::Press();
    Choose();
    tabPageContainer->Get<TabPlayerInfoContainer>()->OpenTab(target);
}

void TabPlayerInfoBehavior::Choose() {
    isChosen = true;
    Object().Get<Toggle>()->SetValue(true);
}

void TabPlayerInfoBehavior::AuthFacebook() {
    // Press is handed over as the next step and makes all its checks again, so the tab opens only
    // once CanShowFacebookPopup says no.
    EnterFriends({this, &TabPlayerInfoBehavior::Press});
}
