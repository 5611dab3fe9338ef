/*
 * Ends an offer in one of two ways, closed or bought, and tells whoever waits for that ending.
 */
#include "game/store/offers/BundleDialog.h"

#include "engine/scene/Errors.h"
#include "game/analytics/AnalyticsManager.h"

#include <utility>

void BundleDialog::Fields(FieldList& f) {
    UniversalDialog::Fields(f);
    f.Action("OnClosePress", &BundleDialog::OnClosePress);
}

void BundleDialog::OnClosePress() {
    if (!IsShown()) return;
    AnalyticsManager::CloseCurrentUpsellScreen();
    // Taken out before closing, so it cannot be called twice, and whoever shows the dialog anew
    // from it can set a fresh one.
    const Callback<> close = std::exchange(OnClosePressed, {});
    CloseSilently();
    Errors::Guard(*this, close);
}

void BundleDialog::BeBought() {
    if (!IsShown()) return;
    const Callback<> bought = std::exchange(OnBought, {});
    CloseSilently();
    Errors::Guard(*this, bought);
}
