/*
 * Signs in within a routine and calls back when that has ended, with or without an account, and
 * also where there is no sign-in service.
 */
#include "game/social/FacebookWrapper.h"

#include "game/core/Services.h"

void FacebookWrapper::Auth(const Callback<>& after) {
    Start(SignIn(after));
}

// Takes the callback by value, because the routine can outlive the call of Auth and the reference
// that came with it.
Routine FacebookWrapper::SignIn(Callback<> after) {
    const Ref<ISignIn> signIn = Services::Get<ISignIn>();
    if (signIn) {
        const ISignIn::Answer answer =
            co_await signIn->SignIn(std::string(NetworkId()), {"public_profile", "email", "user_friends"});
        if (!answer.account) OnAuth.Raise(false);
    }
    after();
}

void FacebookWrapper::DeleteData() {
    SocialWrapperBase::DeleteData();
    if (const Ref<ISignIn> signIn = Services::Get<ISignIn>()) signIn->SignOut(std::string(NetworkId()));
}
