/*
 * Compares the mode played last with its own on being enabled, so a later change shows at the next
 * enabling.
 */
#include "game/menu/cards/LastModeIconHidder.h"

#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/services/Services.h"

void LastModeIconHidder::Fields(FieldList& f) {
    f("image", image);
    f("dominoMatchType", dominoMatchType);
}

void LastModeIconHidder::Enabled() {
    image->SetActive(Services::Get<IDataService>()->Promotions().LastPlayedMode() == dominoMatchType);
}
