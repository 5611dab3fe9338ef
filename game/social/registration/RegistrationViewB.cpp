/*
 * Fills the strip of portraits from the controller's list and switches between the panel for
 * signing up and the one for a known guest. Init has to come first, because the icons are made
 * from the controller's data. From then on a chosen portrait goes from the strip straight to the
 * controller, while the verdict on a name comes back through MarkName, which sets the marker and
 * the next button together.
 */
#include "game/social/registration/RegistrationViewB.h"

#include "engine/ui/Rows.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "game/social/registration/AvatarRegistrationIcon.h"
#include "game/social/registration/NextButtonController.h"
#include "game/social/registration/RegistrationControllerB.h"
#include "game/social/registration/SnapScrolling.h"
#include "game/social/registration/UsernameMarkerController.h"
#include "game/ui/texts/LocalizationService.h"

#include <algorithm>

namespace {

constexpr int firstPortrait = 2; // so that there are some to choose from at both sides

}

void RegistrationViewB::Fields(FieldList& f) {
    f("avatarTemplate", avatarTemplate);
    f("iconContainer", iconContainer);
    f("inputField", inputField);
    f("markerController", markerController);
    f("nextButtonController", nextButtonController);
    f("signUpHint", signUpHint);
    f("guestButton", guestButton);
    f("guestButtonLabel", guestButtonLabel);
    f("panelSignUp", panelSignUp);
    f("panelSignIn", panelSignIn);
}

void RegistrationViewB::Init(RegistrationControllerB& newController, const std::string& avatarId) {
    // The controller is still null on the first call, so a repeated Init does not add the handler
    // a second time.
    if (!controller) iconContainer->OnSelectIcon.Add(&newController, &RegistrationControllerB::SetAvatar);
    controller = &newController;
    panelSignUp->SetActive(true);
    panelSignIn->SetActive(false);
    // The icons must be in the strip before ScrollTo, which does nothing while it is empty.
    MakeIcons();
    const auto& avatars = controller->AvatarDatas;
    // An id at index 4 scrolls to 4. An unknown id gives index 2, the third portrait, and with
    // only two portraits ScrollTo clamps that to the last one.
    const auto chosen = std::ranges::find(avatars, avatarId, &AvatarData::avatarId);
    iconContainer->ScrollTo(chosen == avatars.end() ? firstPortrait
                                                    : static_cast<int>(chosen - avatars.begin()));
}

void RegistrationViewB::MakeIcons() {
    std::vector<Ref<AvatarRegistrationIcon>> icons;
    // The icons have to keep the order of AvatarDatas, since Init takes an index from that list
    // and uses it in the strip.
    ShowRows(controller->AvatarDatas, *avatarTemplate, [&](SceneObject& row, const AvatarData& avatar) {
        const Ref<AvatarRegistrationIcon> icon = row.Get<AvatarRegistrationIcon>();
        icon->ID = avatar.avatarId;
        icon->SetIcon(avatar.sprite);
        icons.push_back(icon);
    });
    iconContainer->Init(icons);
}

// Init shows the other panel, so this has to be called after it.
void RegistrationViewB::ShowSignIn(const std::string& guestName) {
    panelSignUp->SetActive(false);
    panelSignIn->SetActive(true);
    signUpHint->SetActive(false);
    guestButton->SetActive(true);
    guestButtonLabel->text = LocalizationService::I->GetString("registration_login_as_guest", guestName);
}

void RegistrationViewB::ShowDefaultName() {
    // No mark is shown, yet the button works: the player may go on with the name he was given.
    markerController->Hide();
    nextButtonController->ButtonSetActive(true);
}

void RegistrationViewB::SetName(const std::string& name) {
    inputField->SetValue(name);
}

void RegistrationViewB::MarkName(bool isCorrect) {
    markerController->SetMarkerValue(isCorrect);
    nextButtonController->ButtonSetActive(isCorrect);
}
