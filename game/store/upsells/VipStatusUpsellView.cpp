/*
 * Fills the VIP window with texts from its view model, once, when the window is created. The model
 * turns fixed keys into texts through the localization service, and the window only copies the
 * results into its text fields.
 */
#include "game/store/upsells/VipStatusUpsellView.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/ui/texts/LocalizationService.h"

std::string VipStatusUpsellModel::Localize(std::string_view key) const {
    // Looked up at each call and not kept, so the model itself never holds an outdated text.
    return localizationService.GetString(key);
}

void VipStatusUpsellView::Fields(FieldList& f) {
    Window::Fields(f);
    f("txtActiveMembership", txtActiveMembership);
    f("txtPurchase0", txtPurchase0);
    f("txtPurchase1", txtPurchase1);
    f("txtPurchase2", txtPurchase2);
    f("txtPrivacyPolicy", txtPrivacyPolicy);
    f("txtNoInterrupting", txtNoInterrupting);
    f("txtPremiumTile", txtPremiumTile);
    f("txtVipProfile", txtVipProfile);
    f("txtPlusTwoTokens", txtPlusTwoTokens);
    f("txtAccessExclusive", txtAccessExclusive);
    f("txtLeaderboard", txtLeaderboard);
    f("information", information);
    // Makes the method reachable by this name, as the fields above are by theirs.
    f.Action("SwitchInformation", &VipStatusUpsellView::SwitchInformation);
}

void VipStatusUpsellView::OnCreate(const Bundle& bundle) {
    // Whoever opens the window has to put the view model into the bundle under this very key; it
    // is used below without a check.
    const auto viewModel = bundle.Get<VipStatusUpsellViewModel>("viewModel");
    txtActiveMembership->text = viewModel->TxtActiveMembership();
    txtPurchase0->text = viewModel->TxtPurchase0();
    txtPurchase1->text = viewModel->TxtPurchase1();
    txtPurchase2->text = viewModel->TxtPurchase2();
    txtPrivacyPolicy->text = viewModel->TxtPrivacyPolicy();
    txtNoInterrupting->text = viewModel->TxtNoInterrupting();
    txtPremiumTile->text = viewModel->TxtPremiumTile();
    txtVipProfile->text = viewModel->TxtVipProfile();
    txtPlusTwoTokens->text = viewModel->TxtPlusTwoTokens();
    txtAccessExclusive->text = viewModel->TxtAccessExclusive();
    txtLeaderboard->text = viewModel->TxtLeaderboard();
}

void VipStatusUpsellView::SwitchInformation() {
    // Flips the present state, so two calls in a row leave the panel as it was.
    information->SetActive(!information->IsActive());
}
