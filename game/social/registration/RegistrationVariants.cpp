/*
 * Two further ways to register. Variant A asks the user data whether the player is registered and
 * shows the panel for signing up or for signing in; the default one only labels its guest button.
 * Both get the guest's name from the SocialManager and have a text ready for when it is empty.
 */
#include "game/social/registration/RegistrationVariants.h"

#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/player/AuthData.h"
#include "game/data/player/UserData.h"
#include "game/services/Services.h"
#include "game/social/signin/SocialManager.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

constexpr int guestNameMaxLength = 11;

}

void RegistrationViewA::Fields(FieldList& f) {
    f("panelSignUp", panelSignUp);
    f("panelSignIn", panelSignIn);
    f("textGuest", textGuest);
    f("textNonGuest", textNonGuest);
}

void RegistrationViewA::ShowSignUp() {
    ShowPanel(false);
}

void RegistrationViewA::ShowSignIn(const std::string& guestName) {
    textGuest->text = LocalizationService::I->GetString("registration_login_as_guest", guestName);
    ShowPanel(true);
}

// Just one of the two panels is on at a time, while textNonGuest is shown with either.
void RegistrationViewA::ShowPanel(bool isKnown) {
    textNonGuest->Object().SetActive(true);
    panelSignUp->SetActive(!isKnown);
    panelSignIn->SetActive(isKnown);
}

// Has to come before Init, which reads the user through this service.
void RegistrationControllerA::Created() {
    dataService = Services::Get<IDataService>();
}

void RegistrationControllerA::Init() {
    if (!dataService->User().AlreadyRegistered()) return view->ShowSignUp();
    const std::string guest = SocialManager::instance->GetGuestUserNameShort(guestNameMaxLength);
    // A registered player may still have no guest name here, and the default one then fills the
    // greeting.
    view->ShowSignIn(guest.empty() ? std::string(AuthData::GuestDefaultUsername) : guest);
}

void RegistrationViewDefault::Fields(FieldList& f) {
    f("loginLabel", loginLabel);
    f("loginSubLabel", loginSubLabel);
}

void RegistrationViewDefault::Init() {
    const LocalizationService& texts = *LocalizationService::I;
    const std::string guest = SocialManager::instance->GetGuestUserName();
    // Either label may be absent from the scene; the other is still filled in.
    if (loginLabel) loginLabel->text = texts.GetString("menu_login_guest_button");
    if (loginSubLabel)
        loginSubLabel->text = guest.empty() ? texts.GetString("menu_login_guest_button_message") : guest;
}
