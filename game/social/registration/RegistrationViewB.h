#pragma once
#include "engine/scene/SceneObject.h"

#include <string>

class NextButtonController;
class RegistrationControllerB;
class SnapScrolling;
class Text;
class TextField;
class UsernameMarkerController;

// The strip of portraits and the field for the name; or only a button for a guest who is known.
class RegistrationViewB : public Component {
public:
    // The strip begins with this portrait, if there is one.
    void Init(RegistrationControllerB& newController, const std::string& avatarId);

    void ShowSignIn(const std::string& guestName);
    void ShowDefaultName(); // which is neither right nor wrong
    void SetName(const std::string& name);
    void MarkName(bool isCorrect);

    void Fields(FieldList& f) override;

private:
    void MakeIcons();

    Ref<SceneObject> avatarTemplate;
    Ref<SnapScrolling> iconContainer;
    Ref<TextField> inputField;
    Ref<UsernameMarkerController> markerController;
    Ref<NextButtonController> nextButtonController;
    Ref<SceneObject> signUpHint;
    Ref<SceneObject> guestButton;
    Ref<Text> guestButtonLabel;
    Ref<SceneObject> panelSignUp;
    Ref<SceneObject> panelSignIn;
    Ref<RegistrationControllerB> controller;
};
