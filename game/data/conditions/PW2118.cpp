#include "game/data/conditions/PW2118.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "game/data/LogProvider.h"
#include "game/data/SecretValues.h"
#include "game/results/FlyingCurrencyTarget.h"
#include "game/ui/GlobalWindowManager.h"

#include <algorithm>
#include <date/date.h>

namespace {

constexpr std::string_view shownDays = "PW2118_StartAppShowCondition";
constexpr std::string_view collected = "PW2118_HasCollectedCondition";

std::string Today() {
    return date::format("%Y%m%d", date::floor<date::days>(Clock::UtcNow()));
}

const EngineLog& CollectedLog() {
    static const EngineLog& log = LogProvider::GetLogger(collected);
    return log;
}

}

bool PW2118_StartAppShowCondition::Condition() const {
    return !SecretValues(shownDays).Get<bool>(Today());
}
void PW2118_StartAppShowCondition::SetTodayTry() const {
    SecretValues(shownDays).Keep(Today(), true);
}

int PW2118_HasCollectedCondition::GetMainCollectionValue() const {
    return SecretValues(collected).Get<int>("main");
}
int PW2118_HasCollectedCondition::GetAdditionalCollectionValue() const {
    return SecretValues(collected).Get<int>("additional");
}

void PW2118_HasCollectedCondition::Collect(std::string_view key, int value) {
    SecretValues stored(collected);
    const int sum = stored.Get<int>(key) + value;
    stored.Keep(key, sum);
    CollectedLog().Debug("collect {} +{} = {}", key, value, sum);
}

void PW2118_HasCollectedCondition::Reset() const {
    Secrets::Remove(collected);
    CollectedLog().Debug("Reset");
}

glm::vec2 PW2118_HasCollectedCondition::CalculateTargetPosition(StoreBuyableItem type) {
    const std::vector<Ref<FlyingCurrencyTarget>> targets = Scenes::FindAll<FlyingCurrencyTarget>();
    const auto target = std::ranges::find_if(
        targets, [&](const Ref<FlyingCurrencyTarget>& each) { return each->currencyType == type; });
    const Ref<GlobalWindowManager> windows = Scenes::Find<GlobalWindowManager>();
    if (target == targets.end() || !windows) return {};
    const Ref<Canvas> canvas = Canvas::Of((*target)->Object());
    return Canvas::OwnPoint(windows->Object(), canvas->ToScreen((*target)->GetWorldPosition()));
}
