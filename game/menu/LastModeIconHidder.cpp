/*
 * Shows its image only if the last played mode is its own, which is checked on being enabled, not
 * in between.
 */
#include "game/menu/LastModeIconHidder.h"

#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"

void LastModeIconHidder::Fields(FieldList& f) {
    f("image", image);
    f("dominoMatchType", dominoMatchType);
}

void LastModeIconHidder::Enabled() {
    image->SetActive(Services::Get<IDataService>()->Promotions().LastPlayedMode() == dominoMatchType);
}
