#include "game/profile/screen/TabPlayerInfoBehavior.h"

#include "engine/ui/Toggle.h"
#include "game/core/Services.h"
#include "game/data/Situation.h"
#include "game/net/NetworkService.h"
#include "game/profile/screen/TabPlayerInfoContainer.h"
#include "game/profile/screen/TabPlayerInfoPageBehavior.h"
#include "game/social/FacebookWrapper.h"
#include "game/social/SocialManager.h"
#include "game/ui/DialogManager.h"

void TabPlayerInfoBehavior::Fields(FieldList& f) {
    TabBehavior::Fields(f);
    f("target", target);
}

void TabPlayerInfoBehavior::Press() {
    if (isChosen || TabPlayerInfoPageBehavior::IsAnimation()) return;
    const Ref<SocialManager> social = SocialManager::instance;
    if (target == TabType::Friends && social && social->CanShowFacebookPopup())
        return DialogManager::Instance->ShowFacebookLoginDialog({this, &TabPlayerInfoBehavior::AuthFacebook}, {});
    TabBehavior::Press();
    DialogManager::Instance->HideLoading();
    Choose();
    tabPageContainer->Get<TabPlayerInfoContainer>()->OpenTab(target);
}

void TabPlayerInfoBehavior::Choose() {
    isChosen = true;
    Object().Get<Toggle>()->SetValue(true);
}

void TabPlayerInfoBehavior::AuthFacebook() {
    if (Situation::LostConnectionMain()) return DialogManager::Instance->ShowNoInternetDialog();
    if (Services::Get<NetworkService>()->IsSignInComplete()) {
        Start(LinkFacebook());
    } else {
        SocialManager::instance->GetWrapper<FacebookWrapper>()->Auth({});
    }
}

Routine TabPlayerInfoBehavior::LinkFacebook() {
    if (co_await SocialManager::instance->GetWrapper<FacebookWrapper>()->Link()) Press();
}
