/*
 * Passes the start event of an ad to two counters, which share one condition of three event names
 * but have their own threshold, preference and report.
 */
#include "game/analytics/SpecialAdsViews.h"

#include "game/analytics/AnalyticsManager.h"

// Both counters are made from the condition, so it has to stay declared before them.
SpecialAdsViews::SpecialAdsViews()
    : condition({"ad_on_start_of_the_match", "pw_ad_r_after_match", "pw_ad_r_spinwheel"}),
      ten(condition, 10, "SpecificAdsViewsPreferencesTen", &AnalyticsManager::SendViewedSpecialAdsTenTimes),
      twenty(condition, 20, "SpecificAdsViewsPreferencesTwenty",
             &AnalyticsManager::SendViewedSpecialAdsTwentyTimes) {}

void SpecialAdsViews::Add(std::string_view startEvent) {
    ten.Add(startEvent);
    twenty.Add(startEvent);
}
