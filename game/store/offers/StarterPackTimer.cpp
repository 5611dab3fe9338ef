/*
 * Prints the time left until CurrentLaunch, and touches the text only when the whole second
 * changes. Before the offer has started the text stays as it is.
 */
#include "game/store/offers/StarterPackTimer.h"

#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/services/Services.h"

#include <algorithm>

void StarterPackTimer::Frame() {
    const PromotionData& promotions = Services::Get<IDataService>()->Promotions();
    if (!promotions.IsStarterPackOfferStarted) return;
    const auto left =
        std::chrono::duration_cast<std::chrono::seconds>(promotions.CurrentLaunch - Clock::UtcNow());
    // With 582.9 seconds left the cast gives 582, shown as 09:42. Past the end the difference is
    // negative and is held at 0.
    const long seconds = std::max<long>(left.count(), 0);
    if (seconds == shownSeconds) return;
    shownSeconds = seconds;
    timerText->Print("{:02}:{:02}", seconds / 60, seconds % 60);
}
