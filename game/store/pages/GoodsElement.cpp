/*
 * Switches a store item between its price and its owned mark. SetOwned and SetBuyable set the same
 * flag, blocks and button in opposite ways, and GoodsElementOf reads that flag before it raises
 * OnClick. The background takes on the owned colour over several frames, in a routine that
 * SetOwned starts.
 */
#include "game/store/pages/GoodsElement.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/services/Services.h"
#include "game/store/CurrencyInfo.h"

#include <algorithm>

namespace {

constexpr float fadeSeconds = 1.5f;

}

void GoodsElement::Fields(FieldList& f) {
    f("priceBlock", priceBlock);
    f("costText", costText);
    f("priceIcon", priceIcon);
    f("ownBlock", ownBlock);
    f("backBlock", backBlock);
    f("button", button);
}

void GoodsElement::SetOwned() {
    isOwned = true;
    priceBlock->SetActive(false);
    ownBlock->SetActive(true);
    button->SetInteractable(false);
    Start(FadeToOwned());
}

void GoodsElement::SetBuyable(std::string_view price, CurrencyType currency) {
    isOwned = false;
    priceBlock->SetActive(true);
    ownBlock->SetActive(false);
    button->SetInteractable(true);
    costText->text = price;
    priceIcon->picture = CurrencyInfo::I->GetIcon(currency);
}

void GoodsElement::SetBuyable(int goldBones, int chips) {
    // A gold price of 0 or less counts as none: (5, 200) shows 5 with the gold icon, (0, 200)
    // shows 200 with the icon for chips.
    const bool costsGold = goldBones > 0;
    SetBuyable(AmountHelper::GetFullText(costsGold ? goldBones : chips),
               costsGold ? CurrencyType::GoldBoneStore : CurrencyType::DominoChips);
}

// Slowly at first.
Routine GoodsElement::FadeToOwned() {
    const Color owned = Services::Get<IDataService>()->Settings().Colors.OwnedColor;
    for (float part = 0; part < 1; co_await NextFrame()) {
        // The cap at 1 makes the last step land exactly on the owned colour. Each step starts from
        // the colour reached so far, so the shares add up on top of each other.
        part = std::min(part + Clock::Delta() / fadeSeconds, 1.0f);
        backBlock->color = Lerp(backBlock->color, owned, part);
    }
}
