#pragma once
#include "engine/scene/Component.h"

// Signs in with the account of the phone's maker, where the phone has one.
class IAppleAuthService {
public:
    virtual ~IAppleAuthService() = default;

    virtual bool IsSupported() const = 0;
};

class AppleAuthService : public Component, public IAppleAuthService {
public:
    bool IsSupported() const override;
};
