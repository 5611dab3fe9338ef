/*
 * Says whether the sign-in service offers the provider "apple"; without that service the answer is
 * no.
 */
#include "engine/services/ISignIn.h"
#include "game/core/Services.h"
#include "game/social/IAppleAuthService.h"

bool AppleAuthService::IsSupported() const {
    const Ref<ISignIn> signIn = Services::Get<ISignIn>();
    return signIn && signIn->IsAvailable("apple");
}
