/*
 * Turns the server's packs into amounts and shows them in the places of the window. The model
 * formats the amounts, the view model makes them observable, and the view binds them to
 * ShowAmounts. Packs and places are matched by position alone.
 */
#include "game/store/upsells/NeedChipsUpsellView.h"

#include "engine/ui/Bind.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/ui/texts/LocalizationService.h"

NeedChipsUpsellModel::NeedChipsUpsellModel(const LocalizationService& localizationService,
                                           const std::vector<DominoChipsCurrency>& dominoChipsCurrencies)
    : localizationService(localizationService) {
    for (const DominoChipsCurrency& pack : dominoChipsCurrencies) {
        // A pack without chips still gets an entry, an empty one, so that those behind it keep
        // their positions.
        txtsAmount.push_back(pack.dominoChipsAmount > 0 ? AmountHelper::GetFullText(pack.dominoChipsAmount)
                                                        : "");
    }
}

std::string NeedChipsUpsellModel::TxtHeader() const {
    return localizationService.GetString(HeaderKey);
}

void NeedChipsUpsellView::Fields(FieldList& f) {
    Window::Fields(f);
    f("txtHeader", txtHeader);
    f("packs", packs);
}

void NeedChipsUpsellView::OnCreate(const Bundle& bundle) {
    const auto viewModel = bundle.Get<NeedChipsUpsellViewModel>("viewModel");
    Bind(viewModel->TxtHeader, txtHeader, &Text::text);
    Bind(viewModel->TxtsAmount, Ref(this), &NeedChipsUpsellView::ShowAmounts);
}

void NeedChipsUpsellView::ShowAmounts(const std::vector<std::string>& amounts) {
    for (std::size_t i = 0; i < packs.size(); ++i) {
        // With three amounts and four places, the fourth gets an empty text and is hidden. Amounts
        // beyond the last place are not shown.
        const std::string amount = i < amounts.size() ? amounts[i] : "";
        packs[i]->SetActive(!amount.empty());
        packs[i]->GetDown<Text>(true)->text = amount;
    }
}
