/*
 * Puts the interstitial service between the press and the base class's GoToScene.
 */
#include "game/menu/bars/MiniGamesButton.h"

#include "game/ads/AdManagerBase.h"
#include "game/ads/InterstitialService.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/services/Services.h"

void MiniGamesButton::GoToScene() {
    if (!MainMenuManager::I->menuHistory->CanGoToScene()) return;
    // The callback calls the base version; calling this override again would ask for another ad.
    Services::Get<IInterstitialService>()->DecideAndShowInterstitial(InterstitialSourceType::MiniGames,
                                                                     {this, &MiniGamesButton::GoToMiniGame});
}
