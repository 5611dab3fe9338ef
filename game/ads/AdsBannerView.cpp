/*
 * While enabled, asks the ad manager for the banner whenever the game state is Game and the ad
 * conditions allow it, and has it hidden in other states. A missed turn hides it too, as does
 * disabling the component.
 */
#include "game/ads/AdsBannerView.h"

#include "game/ads/AdManagerBase.h"
#include "game/ads/ShowAdsConditions.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"

void AdsBannerView::Enabled() {
    // A match already under way must not wait for the next change of state.
    ShowFor(Situation::PresentState());
    Situation::OnStateChanged.AddForNow(this, &AdsBannerView::ShowFor);
    Services::Get<NetworkService>()->OnMissedTurn.AddForNow(this, &AdsBannerView::Hide);
}

void AdsBannerView::Disabled() {
    Hide();
}

void AdsBannerView::ShowFor(GameState state) {
    if (state != GameState::Game || !ShowAdsConditions::ShouldShowAdsBanner(*Services::Get<IDataService>()))
        return Hide();
    if (AdManagerBase::I) AdManagerBase::I->ShowBanner();
}

void AdsBannerView::Hide() {
    if (AdManagerBase::I) AdManagerBase::I->HideBanner();
}
