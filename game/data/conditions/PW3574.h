#pragma once
#include "game/data/conditions/AbTestCondition.h"

// --- A pause between two ads.

class PW3574_AbTestCondition : public ICondition {
public:
    PW3574_AbTestCondition(const RemoteConfigData& remoteConfig, const UserData& user)
        : remoteConfig(remoteConfig),
          user(user) {}

    bool Condition() const override;

private:
    const RemoteConfigData& remoteConfig;
    const UserData& user;
};

// Whether it is over. Also if the last ad lies in the future, after a change of the phone's clock.
class PW3574_InterstitialIntervalCondition : public ICondition {
public:
    explicit PW3574_InterstitialIntervalCondition(const RemoteConfigData& remoteConfig)
        : remoteConfig(remoteConfig) {}

    bool Condition() const override;
    void StartTimer() const;

private:
    const RemoteConfigData& remoteConfig;
};
