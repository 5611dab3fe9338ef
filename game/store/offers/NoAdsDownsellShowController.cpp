/*
 * Lets the offer through when two counters in the preferences agree: one picks every so-manieth
 * request, the other limits the total. The limit is asked only after the first has passed, so
 * skipped requests do not use it up.
 */
#include "game/store/offers/NoAdsDownsellShowController.h"

#include "engine/store/Preferences.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/ui/DialogManager.h"

namespace {

constexpr std::string_view frequencyKey = "noAdsDownsellShowFrequency";
constexpr std::string_view counterKey = "noAdsDownsellShowCounter";

constexpr int never = 0;
constexpr int always = -1;

}

int NoAdsDownsellShowController::ShowFrequency() const {
    return dataService->RemoteConfig().NoAdsDownsellShowFrequency;
}

int NoAdsDownsellShowController::ShowCount() const {
    return dataService->RemoteConfig().NoAdsDownsellShowCount;
}

bool NoAdsDownsellShowController::TryShow(const Callback<>& afterBuy, const Callback<>& noAction) {
    return CheckFrequency() && CheckCount() && DialogManager::Instance->ShowNoAdsDialog(noAction, afterBuy);
}

bool NoAdsDownsellShowController::CheckFrequency() const {
    const int frequency = ShowFrequency();
    // Zero has to leave here, as a remainder by zero is undefined.
    if (frequency == never) return false;
    // With 3 the place runs 1, 2, 0, and the third request passes. With -1 the remainder is 0 each
    // time.
    const std::int64_t place = (Preferences::Whole(frequencyKey) + 1) % frequency;
    Preferences::SetWhole(frequencyKey, place);
    return place == 0;
}

bool NoAdsDownsellShowController::CheckCount() const {
    const int count = ShowCount();
    if (count == never || count == always) return count == always;
    const std::int64_t shown = Preferences::Whole(counterKey) + 1;
    Preferences::SetWhole(counterKey, shown);
    // With a count of 2, turns 1 and 2 pass and turn 3 does not.
    return shown <= count;
}
