/*
 * Decides from the number of matches played, and from a stored count of ads, when ads and their
 * messages are due.
 */
#include "game/data/conditions/PW1711.h"

#include "game/basics/LogProvider.h"
#include "game/basics/SecretValues.h"
#include "game/data/player/UserData.h"

namespace {

SecretValues StoredAds() {
    return SecretValues("PW1711_AfterSecondInterstitialMessageCondition");
}

}

bool PW1711_FirstTenMatchesCondition::Condition() const {
    // False at 8 matches, true from 9 on.
    return user.gamesAmount.total > 8;
}

bool PW1711_FirstTenMatchesResultScreenBannerCondition::Condition() const {
    static const EngineLog& log = LogProvider::GetLogger("PW1711_FirstTenMatchesResultScreenBannerCondition");
    // The class name is needed here: without it the method would call itself without end.
    const bool condition = PW1711_FirstTenMatchesCondition::Condition();
    log.Debug("condition={}", condition ? "True" : "False");
    return condition;
}

bool PW1711_BeforeFirstInterstitialMessageCondition::Condition(std::string_view placement) const {
    return placement != "BetweenRounds" && user.gamesAmount.total == 9;
}

bool PW1711_AfterSecondInterstitialMessageCondition::Condition() const {
    // Exactly two, so it turns false again as soon as a third ad is counted.
    return StoredAds().Get<int>("showedAdsCount") == 2;
}
void PW1711_AfterSecondInterstitialMessageCondition::IncreaseCount() const {
    SecretValues stored = StoredAds();
    stored.Keep("showedAdsCount", stored.Get<int>("showedAdsCount") + 1);
}
