/*
 * Fills in the text for the chips that come with the offer and raises an event when the player
 * closes it.
 */
#include "game/store/offers/NoAdsDialog.h"

#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/basics/events/AnalyticsEvent.h"
#include "game/basics/events/AnalyticsEventListener.h"
#include "game/store/upsells/UpsellScreenManager.h"
#include "game/ui/texts/LocalizationService.h"

void NoAdsDialog::Fields(FieldList& f) {
    BundleDialog::Fields(f);
    f("chipsAmount", chipsAmount);
    f("chipsLocalizationKey", chipsLocalizationKey);
    f("onCloseEvent", onCloseEvent);
}

void NoAdsDialog::Initialize(const UpsellScreen& upsellData) {
    // The text is optional; a dialog without it simply shows no amount.
    if (!chipsAmount) return;
    const std::string chips = AmountHelper::GetText(upsellData.dominoChipsAmount);
    chipsAmount->text = LocalizationService::I->GetString(chipsLocalizationKey, chips);
}

void NoAdsDialog::OnClosePress() {
    // A press while the dialog is not shown is ignored, so it raises no event.
    if (!IsShown()) return;
    BundleDialog::OnClosePress();
    if (onCloseEvent) onCloseEvent->Raise();
}
