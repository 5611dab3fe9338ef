/*
 * Works out the words for a bonus that was added to a prize. The header and the value are looked
 * up once in the constructor and kept, while the title is put together at each call, since it
 * depends on where the player is then.
 */
#include "game/daily/EarnedLiveOpsViewModel.h"

#include "game/basics/AmountHelper.h"
#include "game/data/Situation.h"

EarnedLiveOpsModel::EarnedLiveOpsModel(const LocalizationService& localizationService, LiveOpsData::Type type,
                                       int value, int additionalValue)
    : localizationService(localizationService),
      type(type) {
    // Without a bonus both texts stay empty.
    if (type == LiveOpsData::Type::None) return;
    bonusHeader = localizationService.GetString(Of(type).header);
    bonusValue = PrintValue(value, additionalValue);
}

std::string EarnedLiveOpsModel::PrintValue(int value, int additionalValue) const {
    switch (type) {
    case LiveOpsData::Type::XP: return localizationService.GetString(PlusXPKey, value);
    case LiveOpsData::Type::NewLevel:
        // With an additionalValue of 0 the second place gets an empty text instead of a zero; with
        // 500 it gets the full text of 500.
        return localizationService.GetString(
            PlusGoldBonesChipsKey, value,
            additionalValue == 0 ? std::string() : AmountHelper::GetFullText(additionalValue));
    default: return localizationService.GetString(PlusChipsKey, value);
    }
}

// After a match the title also names the game.
std::string EarnedLiveOpsModel::TxtSpecialEvent() const {
    // An XP bonus gets the All Fives title at the table but the plain one in the main menu; an Ad
    // bonus gets the plain one in both.
    const bool isOfMatch = IsOfAllFives(type) && Situation::PresentState() != GameState::MainMenu;
    return localizationService.GetString(isOfMatch ? SpecialEventAllFivesKey : SpecialEventKey, bonusHeader);
}
