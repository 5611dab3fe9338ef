/*
 * Declares a bundle dialog that is also an upsell dialog, and so tells both its upsell type and
 * its dialog type.
 */
#pragma once
#include "game/store/offers/BundleDialog.h"
#include "game/store/upsells/IUpsellDialog.h"

class AnalyticsEvent;
struct UpsellScreen;

// Offers matches without ads between them, and some chips.
class NoAdsDialog : public BundleDialog, public IUpsellDialog {
public:
    ::UpsellType UpsellType() const override { return UpsellType::NoAds; }
    UniversalDialogType DialogType() const override { return UniversalDialogType::NoAdsDialog; }

    void Initialize(const UpsellScreen& upsellData);

    void OnClosePress() override;

    void Fields(FieldList& f) override;

private:
    Ref<Text> chipsAmount;
    std::string chipsLocalizationKey; // of its text
    // May be unset, and then closing raises nothing.
    Ref<AnalyticsEvent> onCloseEvent;
};
