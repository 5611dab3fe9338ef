/*
 * Turns the amount of the slot where the light stopped into chips or a loss. A positive amount
 * goes to a rewarded video, anything else straight to FailedReward. Unless cancelled first, both
 * ways end in rewardResult: false on failure, true from ShowPrize once the chips have flown.
 */
#include "game/minigames/side/FreeChipsRouletteViewModel.h"

#include "game/ads/AdManagerBase.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/net/NetworkService.h"
#include "game/services/Constants.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/windows/WindowService.h"

namespace {

constexpr float secondsUntilPrize = 1;
constexpr float secondsWithPrize = 1;

// Goes on when the window has gone with the connection: chips that fly already arrive.
Routine ShowPrize(int prize, Ref<NetworkService> network, Ref<WindowService> windows,
                  AsyncResult<bool> result) {
    if (result.IsCancelled()) co_return;
    SoundManager::PlayOneShot(SoundEffectType::MiniGameWin);
    co_await Seconds(secondsUntilPrize);
    // A cancel in the first pause ends it here, before chips are shown. After this point it is no
    // longer looked at.
    if (result.IsCancelled()) co_return;
    const AsyncResult<> hasFlown;
    windows->ShowFlyingCurrencyView({.type = StoreBuyableItem::DominoChips, .amount = prize}, hasFlown);
    co_await hasFlown;
    network->RequestProfileInfo("");
    co_await Seconds(secondsWithPrize);
    result.Complete(true);
}

}

void FreeChipsRouletteModel::WatchRewardedAd(int rewardValue) {
    // Takes the amount and its own network reference, not the model, so it does not depend on how
    // long the model lives.
    const auto claim = [=, network = networkService] {
        AnalyticsManager::FreeChipsRouletteReward(rewardValue);
        network->WinThingSecretly(rewardValue, StoreBuyableItem::DominoChips,
                                  CurrencyFlowPlace::FreeChipsRouletteView);
    };
    AdManagerBase::I->ShowRewardedVideo(
        std::string(Constants::AdPlacement::Rewarded::FreeChipsRouletteView),
        {this, [=, this] { SucceedReward(rewardValue); }}, {this, &FreeChipsRouletteModel::FailedReward},
        RewardAdSourceType::FreeChipsRouletteView, {networkService.Get(), claim});
}

void FreeChipsRouletteModel::SucceedReward(int prize) {
    // Runs on the window service with its own references, not on this model.
    windowService->Start(ShowPrize(prize, networkService, windowService, rewardResult));
}

void FreeChipsRouletteModel::FailedReward() {
    SoundManager::PlayOneShot(SoundEffectType::MiniGameLose);
    rewardResult.Complete(false);
}

void FreeChipsRouletteViewModel::OnRouletteResult(int rouletteResult) {
    // 0 loses without a video, while 500 is passed on as the reward.
    if (rouletteResult > 0) {
        model->WatchRewardedAd(rouletteResult);
    } else {
        model->FailedReward();
    }
}
