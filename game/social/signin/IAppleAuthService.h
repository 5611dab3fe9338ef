#pragma once
#include "engine/scene/Callback.h"
#include "engine/services/ISignIn.h"

#include <string>

// Signs in with the account of the phone's maker, where the phone has one.
class IAppleAuthService {
public:
    virtual ~IAppleAuthService() = default;

    virtual bool IsAvailable() const = 0;
    // One of the two is told. Somebody who comes with a password has no token.
    virtual void Login(const Callback<const ISignIn::Account&>& callbackSuccess,
                       const Callback<const std::string&>& callbackError) = 0;
};
