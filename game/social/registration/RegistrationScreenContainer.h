#pragma once
#include "game/social/registration/IRegistrationController.h"
#include "game/ui/windows/FullscreenWindowBehavior.h"

#include <string_view>

// Where a new player chooses a portrait and a name, and where a guest comes back who has signed out.
class RegistrationScreenContainer : public FullscreenWindowBehavior {
public:
    ::WindowType WindowType() const override { return ::WindowType::LoginScreen; }
    void ShowWindow() override;
    void HideWindow() override;

    // Forgets what was chosen before.
    void SetupRegistrationFlow();
    // All players get the same one, whichever is asked for.
    Ref<SceneObject> GetFlow(std::string_view /*flow*/) const { return flowB; }

    void Fields(FieldList& f) override;

private:
    void Init();
    void EndHide();

    Ref<SceneObject> flowDefault;
    Ref<SceneObject> flowA;
    Ref<SceneObject> flowB;
    Ref<IRegistrationController> flowController;
    Handle hiding;
};
