#include "game/data/conditions/PW2854.h"

#include "game/basics/SecretValues.h"
#include "game/data/IDataService.h"
#include "game/table/MatchData.h"

namespace {

constexpr std::string_view container = "PW2854_MatchMakingCountCondition";

}

bool PW2854_MatchMakingCountCondition::Condition() const {
    const int count = SecretValues(container).Get<int>("count");
    const int frequency = remoteConfig.BeforeMatchFlowFrequency;
    if (frequency == 0) return count == 0;
    return frequency == -1 || count % frequency == 0;
}

void PW2854_MatchMakingCountCondition::IncreaseCount() const {
    SecretValues stored(container);
    stored.Keep("count", stored.Get<int>("count") + 1);
}

void PW2854_CountMatch(IDataService& data) {
    const RemoteConfigData& config = data.RemoteConfig();
    if (PW2854_AbTestCondition(config).Condition() && !data.Match().isTutorial)
        PW2854_MatchMakingCountCondition(config).IncreaseCount();
}
