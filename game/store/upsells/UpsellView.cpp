/*
 * Fits a panel into the dialog, fills in its texts and products, and tells OnClose when the dialog
 * is hidden. SetPanel has to come first, since Init and SetupProductViews work on the panel that
 * it stores. The panel's close button is wired to HideDialog, so the player and the code close it
 * by the same path.
 */
#include "game/store/upsells/UpsellView.h"

#include "engine/scene/SceneObject.h"
#include "engine/text/Log.h"
#include "game/core/MainManager.h"
#include "game/store/offers/ProductView.h"
#include "game/store/upsells/UpsellButtonIdentifier.h"
#include "game/ui/DialogManager.h"
#include "game/ui/texts/LocalizationService.h"

#include <utility>

void UpsellView::Fields(FieldList& f) {
    DialogBehavior::Fields(f);
    f("uiPanelParrent", uiPanelParrent);
}

// --- The panel

void UpsellView::SetPanel(Ref<UIPanelHandler> panel) {
    upsellPanel = panel;
    SceneObject& object = panel->Object();
    object.SetParent(uiPanelParrent, false);
    object.MakeInterface();
    // Anchors from 0 to 1 stretch the panel over its whole parent.
    object.SetPlace({.anchorMin = glm::vec2(0), .anchorMax = glm::vec2(1)});
    object.SetScale(1);
    object.SetActive(true);
}

void UpsellView::Init() {
    const LocalizationService& texts = *LocalizationService::I;
    upsellPanel->SetupButtonCallback(std::string(UpsellButtonIdentifier::CloseButtonId),
                                     {this, &UpsellView::HideDialog});
    upsellPanel->SetupButtonCallback(std::string(UpsellButtonIdentifier::PrivacyAndTermsButtonId),
                                     {this, &UpsellView::OpenPrivacyAndTerms},
                                     texts.GetString("privacy_policy"));
    UIPanelHandler::Texts panelTexts = upsellPanel->GetTextLocalizations();
    // What the panel hands out are keys; each is replaced in its place, so the order still matches
    // when they go back.
    for (std::string& text : panelTexts) text = texts.GetString(text);
    upsellPanel->SetLocalizations(panelTexts);
}

// They only tell what there is: nothing is sold for money.
void UpsellView::SetupProductViews(const std::vector<ProductView>& products) {
    int number = 0;
    for (const ProductView& product : products) {
        // Buttons count from 1: the first product gets the button of GetButtonId(1).
        upsellPanel->SetupButtonCallback(UpsellButtonIdentifier::GetButtonId(++number), {}, product.Title(),
                                         product.SubTitle(), {product.Label()});
    }
}

void UpsellView::OpenPrivacyAndTerms() {
    Log::Info("UpsellView: privacy and terms pressed");
    if (MainManager::I) MainManager::I->ShowPrivacyPage();
}

// --- The dialog

void UpsellView::ShowDialog() {
    Object().SetLast();
    DialogBehavior::ShowDialog();
}

void UpsellView::HideDialog() {
    // A second call ends here, so OnClose does not run again for a dialog already hidden.
    if (!IsShown()) return;
    Hide();
    if (DialogManager::Instance) DialogManager::Instance->RemoveFromOpenDialogs(this);
    // Emptied before the call, so that a callback may set a new OnClose without losing it
    // afterwards.
    const Callback<> close = std::exchange(OnClose, {});
    close();
}
