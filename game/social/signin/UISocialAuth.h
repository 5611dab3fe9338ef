#pragma once
#include "engine/scene/Component.h"
#include "game/social/signin/LoginType.h"

class Button;
class SocialWrapperBase;

// Signs in with one provider, or as a guest. Its button is seen only where that can be done, and rests while
// a sign-in is under way.
class UISocialAuth : public Component {
public:
    bool ShouldBeDisplayed();

    void Press();

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    Ref<SocialWrapperBase> Wrapper();
    void Rest();
    void WakeUp();
    void OnAuth(bool success);
    Routine LinkWithFacebook();

    LoginType networkType = LoginType::None;
    Ref<Button> loginButton;
    Ref<SocialWrapperBase> wrapper;
};
