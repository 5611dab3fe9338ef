#pragma once
#include "game/ui/windows/FullscreenWindowBehavior.h"

// Where a new player signs in.
class RegistrationScreenContainer : public FullscreenWindowBehavior {
public:
    ::WindowType WindowType() const override { return ::WindowType::LoginScreen; }

    void SetupRegistrationFlow();
};
