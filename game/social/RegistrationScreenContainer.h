#pragma once
#include "game/ui/windows/FullscreenWindowBehavior.h"

// Where a new player chooses a portrait and a name, and where a guest comes back who has signed out.
class RegistrationScreenContainer : public FullscreenWindowBehavior {
public:
    ::WindowType WindowType() const override { return ::WindowType::LoginScreen; }
    void ShowWindow() override;
    void HideWindow() override;

    // Forgets what was chosen before.
    void SetupRegistrationFlow();

    void Fields(FieldList& f) override;

private:
    void Init();
    void EndHide();

    Ref<SceneObject> flowB;
    Handle hiding;
};
