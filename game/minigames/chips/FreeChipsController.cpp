/*
 * Connects the parts of the window with the promotion data. Construct hands on the services and
 * has to run before Initialize and Frame, which read them. A video leaves on two paths: one, bound
 * to networkService, claims the chips and uses up the step, while the other, bound to this
 * component, redraws the buttons and plays the animation.
 */
#include "game/minigames/chips/FreeChipsController.h"

#include "engine/text/Log.h"
#include "engine/ui/Text.h"
#include "game/ads/AdManagerBase.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/goods/Reward.h"
#include "game/minigames/chips/BigChipsAnimation.h"
#include "game/minigames/chips/CollectFreeChipsButton.h"
#include "game/minigames/chips/CollectRewardedChipsButton.h"
#include "game/minigames/chips/FreeRewardTextTimer.h"
#include "game/net/NetworkService.h"
#include "game/rewards/RewardManager.h"
#include "game/services/Services.h"

#include <algorithm>

namespace {

constexpr int chipsOfAd = 200; // which the advert itself brings

}

void FreeChipsController::Fields(FieldList& f) {
    f("freeChipsButton", freeChipsButton);
    f("buttons", buttons);
    f("chipsTexts", chipsTexts);
    f("freeRewardTextTimer", freeRewardTextTimer);
    f("bigChipsAnimation", bigChipsAnimation);
    f.Action("UpdateText", &FreeChipsController::UpdateText);
}

void FreeChipsController::Construct() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    freeChipsButton->Construct(dataService, networkService);
    freeRewardTextTimer->Construct(dataService);
}

void FreeChipsController::Initialize() {
    UpdateButtons();
    UpdateText();
    SetFreeChipsRewardText();
    bigChipsAnimation->Initialize();
}

void FreeChipsController::Frame() {
    if (dataService->Promotions().NeedUpdateButtons()) Initialize();
}

// --- What is seen of them

std::span<const int> FreeChipsController::Rewards() const {
    const bool isMore = dataService->RemoteConfig().FreeInflow == "b";
    return isMore ? PromotionData::RewardChipsB : PromotionData::RewardChipsA;
}

void FreeChipsController::UpdateButtons() {
    const auto& isLeft = dataService->Promotions().RewardedChipsResult();
    // True marks a video still to be watched, and the first true is the open one. With false,
    // false, true, true it is 2: buttons 0 and 1 look watched, 2 can be pressed and 3 waits.
    // Without a true it is the number of flags, so the buttons below that all look watched.
    const auto open = static_cast<std::size_t>(std::ranges::find(isLeft, true) - isLeft.begin());
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        if (i > open) {
            buttons[i]->SetAvailableButNotActive();
        } else {
            buttons[i]->SetWatchable(i == open);
        }
    }
}

void FreeChipsController::SetFreeChipsRewardText() {
    const std::span<const int> rewards = Rewards();
    // Texts and rewards are matched by position, so there must not be more texts than rewards.
    for (std::size_t i = 0; i < chipsTexts.size(); ++i) chipsTexts[i]->Print("{}", rewards[i]);
}

void FreeChipsController::UpdateText() {
    freeRewardTextTimer->CheckTimer();
}

// --- A video

void FreeChipsController::ShowRewardedAd(int index) {
    // Read once, before the video, so that claim, animation and analytics agree even if the config
    // changes meanwhile.
    const int chips = Rewards()[static_cast<std::size_t>(index)];
    AdManagerBase::I->ShowRewardedVideo(
        {}, {this, [=, this] { OnSucceedAd(chips); }}, {this, &FreeChipsController::OnFailedAd},
        RewardAdSourceType::FreeChipsNewWindow, {networkService.Get(), [=] { TakeStep(index, chips); }});
    // Sent when the video is asked for, whatever comes of it; TakeStep sends its own event once
    // the reward is earned.
    AnalyticsManager::RewardedFreeChipsEvent("pw_ad_r_free_chips", chips);
}

// The step is used up together with the claim of its chips.
void FreeChipsController::TakeStep(int index, int chips) {
    // Being static, this uses nothing of the window, which may be gone by now; that is why the
    // data service is fetched again.
    ClaimReward(chips);
    PromotionData& promotions = Services::Get<IDataService>()->Promotions();
    promotions.SetRewardedChipsResult(static_cast<std::size_t>(index), false);
    promotions.SetRewardChipsDataTime();
    AnalyticsManager::RewardedFreeChipsEvent("pw_ad_r_ok_free_chips", chips);
}

void FreeChipsController::OnSucceedAd(int chips) {
    Log::Info("OnSucceedAd");
    UpdateButtons();
    UpdateText();
    bigChipsAnimation->StartAnimation(chips);
}

void FreeChipsController::OnFailedAd() {
    Log::Info("OnFailedAd");
}

void FreeChipsController::ClaimReward(int rewardChips) {
    // The advert's own 200 are taken off so that they aren't given twice: a video worth 800 claims
    // 600 here, and one worth 200 or less claims nothing.
    if (rewardChips <= chipsOfAd) return;
    const RewardItem chips(StoreBuyableItem::DominoChips, rewardChips - chipsOfAd);
    RewardManager::ClaimReward({chips, CurrencyFlowPlace::Ad}, true);
}

Callback<> FreeChipsController::ClaimWhenEarned(int rewardChips) {
    // The callback belongs to the network service and captures only the number, so it needs no
    // controller.
    return {Services::Get<NetworkService>().Get(), [=] { ClaimReward(rewardChips); }};
}
