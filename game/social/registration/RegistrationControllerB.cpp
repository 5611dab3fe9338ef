/*
 * Fills the view with the portraits, then either greets a known guest or proposes a name. What the
 * player picks goes straight into AuthData::I, from where the next Init takes it up again.
 */
#include "game/social/registration/RegistrationControllerB.h"

#include "engine/text/Log.h"
#include "game/data/player/AuthData.h"
#include "game/profile/AvatarInfo.h"
#include "game/social/registration/RegistrationViewB.h"
#include "game/social/signin/SocialManager.h"

namespace {

constexpr int guestNameMaxLength = 11;

}

void RegistrationControllerB::Fields(FieldList& f) {
    f("view", view);
    f.Action("OnUsernameInputUpdatedHandler", &RegistrationControllerB::OnUsernameInputUpdatedHandler);
}

// Who comes back without an account finds what he has chosen before.
void RegistrationControllerB::Init() {
    // Init may run more than once, and the portraits would otherwise pile up.
    AvatarDatas.clear();
    for (const AvatarInfoData& avatar : AvatarInfo::I->avatars)
        AvatarDatas.push_back({avatar.id, avatar.sprite});
    const AuthData chosen = AuthData::I;
    view->Init(*this, chosen.avatarId);
    const std::string guest = SocialManager::instance->GetGuestUserNameShort(guestNameMaxLength);
    if (!guest.empty()) return view->ShowSignIn(guest);
    SetUsername(chosen.userName.empty() ? std::string(AuthData::GuestDefaultUsername) : chosen.userName);
    view->ShowDefaultName();
}

void RegistrationControllerB::SetAvatar(const std::string& avatarId) {
    Log::Info("Registration screen: avatar = {}", avatarId);
    AuthData::I.avatarId = avatarId;
}

void RegistrationControllerB::UpdateUsername(const std::string& value) {
    const bool isValid = AuthData::ValidateUsername(value);
    if (isValid) SetUsername(value);
    view->MarkName(isValid);
}

void RegistrationControllerB::SetUsername(const std::string& name) {
    Log::Info("Registration screen: userName = {}", name);
    AuthData::I.userName = name;
    view->SetName(name);
}
