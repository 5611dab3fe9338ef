#pragma once
#include "game/data/conditions/ICondition.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/UserData.h"

// On for the players who get what is new.
template<std::string RemoteConfigData::*flow>
class AbTestCondition : public ICondition {
public:
    explicit AbTestCondition(const RemoteConfigData& remoteConfig) : remoteConfig(remoteConfig) {}

    bool Condition() const override { return remoteConfig.*flow == "b"; }

private:
    const RemoteConfigData& remoteConfig;
};

// Of these, only for those who registered with this version of the game or a later one.
template<std::string RemoteConfigData::*flow, int ExpectedMinorVersion>
class NewUsersAbTestCondition : public ICondition {
public:
    NewUsersAbTestCondition(const RemoteConfigData& remoteConfig, const UserData& user)
        : abTest(remoteConfig),
          user(user) {}

    bool Condition() const override {
        return abTest.Condition() && user.IsRegisteredSince(ExpectedMinorVersion);
    }

private:
    AbTestCondition<flow> abTest;
    const UserData& user;
};
