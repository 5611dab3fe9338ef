/*
 * Keeps a picture or a text in step with the player's data. Once enabled, an element listens to
 * OnUpdated, and each update asks the subclass for the value through GetStat.
 */
#include "game/profile/statistics/ProfileStatElement.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/services/Services.h"

void ProfileStatElement::Created() {
    dataService = Services::Get<IDataService>();
}

void ProfileStatElement::Enabled() {
    dataService->Player().OnUpdated.AddForNow(this, &ProfileStatElement::UpdateValue);
    // The event tells only of later changes, so the first value is fetched here.
    UpdateValue(dataService->Player());
}

void ProfileStatImageElement::Fields(FieldList& f) {
    f("statImage", statImage);
}

void ProfileStatImageElement::UpdateValue(const PlayerData& player) {
    // Without an image nothing is asked of GetStat.
    if (statImage) statImage->picture = GetStat(player);
}

void ProfileStatTextElement::Fields(FieldList& f) {
    f("statText", statText);
}

void ProfileStatTextElement::UpdateValue(const PlayerData& player) {
    if (statText) statText->text = GetStat(player);
}
