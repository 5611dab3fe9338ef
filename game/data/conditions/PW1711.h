#pragma once
#include "game/data/conditions/AbTestCondition.h"

// --- A player's first ten matches have no ads. Two messages tell of the ads that come then.

using PW1711_AbTestCondition = NewUsersAbTestCondition<&RemoteConfigData::FirstTenMatchesFlow, 44>;

// Whether nine of them have been played, so that the next one may have ads.
class PW1711_FirstTenMatchesCondition : public ICondition {
public:
    explicit PW1711_FirstTenMatchesCondition(const UserData& user) : user(user) {}

    bool Condition() const override;

private:
    const UserData& user;
};

// The same for the banner under a match's results.
class PW1711_FirstTenMatchesResultScreenBannerCondition : public PW1711_FirstTenMatchesCondition {
public:
    using PW1711_FirstTenMatchesCondition::PW1711_FirstTenMatchesCondition;

    bool Condition() const override;
};

// The first message comes before the first ad, but never between rounds. The value is the ad's place.
class PW1711_BeforeFirstInterstitialMessageCondition : public IStringCondition {
public:
    explicit PW1711_BeforeFirstInterstitialMessageCondition(const UserData& user) : user(user) {}

    bool Condition(std::string_view placement) const override;

private:
    const UserData& user;
};

// The other one comes after the second ad.
class PW1711_AfterSecondInterstitialMessageCondition : public ICondition {
public:
    bool Condition() const override;
    void IncreaseCount() const;
};
