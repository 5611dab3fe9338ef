/*
 * Goes on at once where there is no sign-in manager or it does not allow the Facebook dialog.
 * Otherwise goOn runs only after a successful link.
 */
#include "game/social/friends/FriendsEntrance.h"

#include "engine/scene/AsyncResult.h"
#include "game/data/Situation.h"
#include "game/social/signin/FacebookWrapper.h"
#include "game/social/signin/SocialManager.h"
#include "game/ui/DialogManager.h"

namespace {

Routine LinkAndGoOn(Ref<FacebookWrapper> facebook, Callback<> goOn) {
    if (co_await facebook->Link()) goOn();
}

}

void EnterFriends(const Callback<>& goOn) {
    const Ref<SocialManager> signIns = SocialManager::instance;
    if (!signIns || !signIns->CanShowFacebookPopup()) return goOn();
    const Ref<FacebookWrapper> facebook = signIns->GetWrapper<FacebookWrapper>();
    const auto connect = [=] {
        // Tested at the press, not when the dialog opens, as the line may break in between.
        if (Situation::LostConnectionMain()) return DialogManager::Instance->ShowNoInternetDialog();
        facebook->Start(LinkAndGoOn(facebook, goOn));
    };
    DialogManager::Instance->ShowFacebookLoginDialog({facebook.Get(), connect}, {});
}
