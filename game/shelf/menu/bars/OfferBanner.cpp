/*
 * Rebuilds the banner from the offer manager when it is enabled and again whenever the offer
 * changes. InitContent drops the old content, creates the new one under this object and then tells
 * the listeners. A lost connection puts the button into its None state.
 */
#include "game/shelf/menu/bars/OfferBanner.h"

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/data/Situation.h"
#include "game/store/offers/OfferManager.h"

void OfferBanner::Fields(FieldList& f) {
    BottomButton::Fields(f);
    f("offerButton", offerButton);
}

void OfferBanner::Enabled() {
    OfferManager::OnOfferUpdated.AddForNow(this, &OfferBanner::InitContent);
    Situation::OnLostConnectionMain.AddForNow(this, &OfferBanner::Leave);
    InitContent();
}

void OfferBanner::InitContent() {
    if (!offerButton) offerButton = Object().Get<Button>();
    offerButton->SetInteractable(true);
    if (content) content->Destroy();
    // Cleared even if nothing follows, so that IsContentProvided answers false without an offer.
    content = nullptr;
    const Ref<Template> newContent = OfferManager::I ? OfferManager::I->GetBannerContent() : nullptr;
    if (newContent) {
        content = &newContent->Create(&Object());
        content->SetSize(Object().Size());
    }
    // Raised last, and also without content, so a listener can ask IsContentProvided for the new
    // state.
    OnContentUpdated.Raise();
}

void OfferBanner::Leave() {
    PrepareForNewState(BottomButtonState::None, false);
}
