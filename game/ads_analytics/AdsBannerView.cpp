/*
 * Keeps the banner on while the game state is Game and the player may see banners, and hides it
 * otherwise. Enabled applies the present state itself and then listens for changes, so a view
 * enabled in the middle of a match needn't wait for one. A missed turn hides the banner too; it
 * comes back when ShowFor next runs with the state Game.
 */
#include "game/ads_analytics/AdsBannerView.h"

#include "game/ads_analytics/AdManagerBase.h"
#include "game/ads_analytics/ShowAdsConditions.h"
#include "game/core/MainManager.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/net/NetworkService.h"

void AdsBannerView::Enabled() {
    ShowFor(Situation::PresentState());
    if (MainManager::I) MainManager::I->OnStateChanged.AddForNow(this, &AdsBannerView::ShowFor);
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
