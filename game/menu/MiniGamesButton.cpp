/*
 * Leads from the menu to the mini games by way of an interstitial: a press is dropped while the
 * menu history refuses a change of scene, otherwise GoToMiniGame goes along as the callback.
 */
#include "game/menu/MiniGamesButton.h"

#include "game/ads_analytics/AdManagerBase.h"
#include "game/ads_analytics/InterstitialService.h"
#include "game/core/Services.h"
#include "game/menu/MainMenuManager.h"
#include "game/ui/windows/MenuHistory.h"

void MiniGamesButton::GoToScene() {
    if (!MainMenuManager::I->menuHistory->CanGoToScene()) return;
    Services::Get<IInterstitialService>()->DecideAndShowInterstitial(InterstitialSourceType::MiniGames,
                                                                     {this, &MiniGamesButton::GoToMiniGame});
}
