/*
 * Looks up bundles by the dialog that offers them, and the amount of one currency within a bundle.
 * The returned bundle lies in Bundles and must not be kept past a change of that list.
 */
#include "game/store/offers/BundleManager.h"

#include <algorithm>

void BundleCurrency::Fields(FieldList& f) {
    f("currencyType", currencyType);
    f("currencyAmount", currencyAmount);
}

int StoreBundle::AmountOf(StoreBuyableItem currency) const {
    const auto found = std::ranges::find(bundleCurrencies, currency, &BundleCurrency::currencyType);
    // A currency that the bundle lacks counts as 0. If it is listed twice, the first entry counts
    // and the amounts are not added.
    return found == bundleCurrencies.end() ? 0 : found->currencyAmount;
}

void StoreBundle::Fields(FieldList& f) {
    f("id", id);
    f("bundleType", bundleType);
    f("bundleCurrencies", bundleCurrencies);
}

void BundleManager::Created() {
    if (!I) I = this;
}

const StoreBundle* BundleManager::GetBundle(UniversalDialogType type) const {
    const auto found = std::ranges::find(Bundles, type, &StoreBundle::bundleType);
    return found == Bundles.end() ? nullptr : &*found;
}
