/*
 * Looks up the header and description of the day's bonus once, when the model is made, and sets
 * the header into the title on request.
 */
#include "game/daily/TodayLiveOpsViewModel.h"

TodayLiveOpsModel::TodayLiveOpsModel(const LocalizationService& localizationService, LiveOpsData::Type type,
                                     Clock::Ticks timer)
    : localizationService(localizationService),
      type(type),
      timer(timer) {
    // For None both stay empty and no text is looked up.
    if (type == LiveOpsData::Type::None) return;
    BonusHeader = localizationService.GetString(Of(type).header);
    BonusDescription = localizationService.GetString(Of(type).description);
}

std::string TodayLiveOpsModel::TxtSpecialEvent() const {
    return localizationService.GetString(IsOfAllFives(type) ? SpecialEventAllFivesKey : SpecialEventKey,
                                         BonusHeader);
}
