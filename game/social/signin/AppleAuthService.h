#pragma once
#include "engine/scene/Component.h"
#include "game/social/signin/IAppleAuthService.h"

// Who has signed in to the game before is not asked again. Without this kind of account on the phone, nothing
// comes of a login.
class AppleAuthService : public Component, public IAppleAuthService {
public:
    bool IsAvailable() const override { return static_cast<bool>(appleAuthManager); }
    void Login(const Callback<const ISignIn::Account&>& callbackSuccess,
               const Callback<const std::string&>& callbackError) override;
    void Dispose() { appleAuthManager = {}; }

protected:
    void Created() override;

private:
    Routine LogIn(Callback<const ISignIn::Account&> callbackSuccess,
                  Callback<const std::string&> callbackError);

    Ref<ISignIn> appleAuthManager;
};
