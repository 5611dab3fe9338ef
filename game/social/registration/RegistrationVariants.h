#pragma once
#include "engine/scene/SceneObject.h"
#include "game/social/registration/IRegistrationController.h"

#include <string>

class IDataService;
class Text;

// Two plainer ways to register, with which the usual one can be compared: neither asks for a portrait or a
// name. No player sees them for now.

// The first one has a panel for who is new, and another for who has played on this phone.
class RegistrationViewA : public Component {
public:
    void ShowSignUp();
    void ShowSignIn(const std::string& guestName);

    void Fields(FieldList& f) override;

private:
    void ShowPanel(bool isKnown);

    Ref<SceneObject> panelSignUp;
    Ref<SceneObject> panelSignIn;
    Ref<Text> textGuest;
    Ref<Text> textNonGuest;
};

class RegistrationControllerA : public Component, public IRegistrationController {
public:
    void Init() override;

    void Fields(FieldList& f) override { f("view", view); }

protected:
    void Created() override;

private:
    Ref<RegistrationViewA> view;
    Ref<IDataService> dataService;
};

// The other one has a single button, below which a guest reads his name.
class RegistrationViewDefault : public Component {
public:
    void Init();

    void Fields(FieldList& f) override;

private:
    Ref<Text> loginLabel;
    Ref<Text> loginSubLabel;
};

class RegistrationControllerDefault : public Component, public IRegistrationController {
public:
    void Init() override { view->Init(); }

    void Fields(FieldList& f) override { f("view", view); }

private:
    Ref<RegistrationViewDefault> view;
};
