/*
 * Runs the small wheel: a countdown, a tap, the spin, a video and then the prize. StartBonusTimer
 * and Proceed share gameResult: the timer cancels it when time runs out, and the wheel fills it
 * with a segment after a tap. The video leads to SucceedReward or FailedReward, which complete
 * rewardResult for whoever opened the window and then dismiss it.
 */
#include "game/minigames/side/BeforeMatchmakingSpinwheelView.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Text.h"
#include "game/ads/AdManagerBase.h"
#include "game/menu/search/MatchmakingWindowBackground.h"
#include "game/minigames/side/RouletteWheel.h"
#include "game/minigames/side/WonBalance.h"
#include "game/net/NetworkService.h"
#include "game/services/Constants.h"
#include "game/services/Services.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/windows/WindowService.h"

#include <cmath>

namespace {

constexpr float shakeStrength = 0.1f;
constexpr float secondsUntilAd = 1;
constexpr float secondsUntilPrize = 1;
constexpr float secondsWithPrize = 2;

}

void BeforeMatchmakingSpinwheelView::Fields(FieldList& f) {
    Window::Fields(f);
    f("txtSpin", txtSpin);
    f("bttnTap", bttnTap);
    f("bttnClose", bttnClose);
    f("roulette", roulette);
    f("imgFill", imgFill);
    f("txtTimer", txtTimer);
    f("background", background);
    f("balance", balance);
    f.Action("OnTapHandler", &BeforeMatchmakingSpinwheelView::OnTapHandler);
}

void BeforeMatchmakingSpinwheelView::OnCreate(const Bundle& bundle) {
    SoundManager::PlayOneShot(SoundEffectType::NotificationDialog);
    networkService = Services::Get<NetworkService>();
    // Handed in by the opener, who waits on it; this window only completes it.
    rewardResult = bundle.Get<AsyncResult<bool>>("rewardResult");
    const auto viewModel = bundle.Get<BeforeMatchmakingSpinwheelViewModel>("viewModel");
    txtSpin->text = viewModel->TxtSpin();
    background->SetupImageBySceneType(viewModel->Config().sceneType);
    roulette->InitializeRoulette(viewModel->Config().items);

    const int seconds = viewModel->WaitingTime();
    Start(StartBonusTimer(gameResult, seconds));
    // Shakes exactly as long as the countdown runs.
    Tween::ShakeScale(bttnTap->Object(), shakeStrength, static_cast<float>(seconds));
}

// --- Until the tap

Routine BeforeMatchmakingSpinwheelView::StartBonusTimer(AsyncResult<int> result, int startValue) {
    const auto seconds = static_cast<float>(startValue);
    for (float left = seconds; left > 0; left -= Clock::Delta()) {
        ShowTime(left, seconds);
        co_await NextFrame();
        // Looked at after each frame's wait, since the tap or the closing happens in between. A
        // tap ends the countdown without cancelling the result, which the spin now needs.
        if (isSpinning || !IsShown()) co_return;
    }
    result.Cancel();
    if (startValue > 0) co_return FailedReward();
    // The whole is given as 1, since 0 / 0 would not be a number.
    ShowTime(0, 1); // nobody has waited for him
}

void BeforeMatchmakingSpinwheelView::ShowTime(float left, float all) {
    // Rounded up, so 2.1 seconds left read as 3 and 0 appears only at the very end. The fill is
    // not rounded: 2.1 of 5 gives 0.42.
    txtTimer->Print("{:.0f}", std::ceil(left));
    imgFill->fraction = left / all;
}

void BeforeMatchmakingSpinwheelView::OnTapHandler() {
    isSpinning = true;
    Tween::StopAll(bttnTap->Object()); // nothing to hurry him for
    // The stopped shake may leave the button at any size in between.
    bttnTap->Object().SetScale(1);
    // One tap, one spin: a second Proceed would start the wheel again on the same result. The
    // close button goes too, so he can't leave in the middle.
    bttnTap->SetInteractable(false);
    bttnClose->Object().SetActive(false);
    Start(Proceed(gameResult));
}

// --- The prize, and the video that it costs

Routine BeforeMatchmakingSpinwheelView::Proceed(AsyncResult<int> result) {
    SoundManager::PlayOneShot(SoundEffectType::SpinwheelSixSidesStartRot);
    roulette->StartGame(result);
    const int segment = co_await result;
    if (result.IsCancelled()) co_return FailedReward();
    co_await Seconds(secondsUntilAd);
    // Holds its own copies of the service and the prize and nothing of this window, so it doesn't
    // depend on the window still being there. For the same reason it is bound to the service below
    // and not to this.
    const auto claim = [network = networkService, prize = roulette->Segment(segment).Item()] {
        network->WinThingSecretly(prize.amount, prize.type, CurrencyFlowPlace::BeforeMatchmakingSpinwheel);
    };
    AdManagerBase::I->ShowRewardedVideo(
        std::string(Constants::AdPlacement::Rewarded::BeforeMatchmakingSpinwheel),
        {this, [=, this] { Start(SucceedReward(segment)); }},
        {this, &BeforeMatchmakingSpinwheelView::FailedReward}, RewardAdSourceType::BeforeMatchmakingSpinwheel,
        {networkService.Get(), claim});
}

Routine BeforeMatchmakingSpinwheelView::SucceedReward(int segment) {
    // The claim is a callback of its own, so leaving here skips only the show.
    if (!IsShown()) co_return;
    const RouletteItem::Prize prize = roulette->Segment(segment).Item();
    SoundManager::PlayOneShot(SoundEffectType::MiniGameWin);
    balance->Show(prize.type, roulette->Segment(segment).Icon());
    co_await Seconds(secondsUntilPrize);
    const AsyncResult<> hasFlown;
    Services::Get<WindowService>()->ShowFlyingCurrencyView({.type = prize.type, .amount = prize.amount},
                                                           hasFlown);
    // The profile is asked for after the flight, so that a new balance doesn't appear before the
    // prize has arrived there.
    co_await hasFlown;
    networkService->RequestProfileInfo("");
    // Completed before the last pause: the opener can go on while the prize stays in view for two
    // more seconds.
    rewardResult.Complete(true);
    co_await Seconds(secondsWithPrize);
    Dismiss();
}

// The common end for a missed countdown, a cancelled spin and a video without reward.
void BeforeMatchmakingSpinwheelView::FailedReward() {
    SoundManager::PlayOneShot(SoundEffectType::MiniGameLose);
    if (!IsShown()) return;
    rewardResult.Complete(false);
    Dismiss();
}
