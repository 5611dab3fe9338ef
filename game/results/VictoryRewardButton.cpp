/*
 * Trades a rewarded video for chips on the results of a match. Initialize writes the price on the
 * labels, and a click starts one routine that locks the surrounding buttons, drops the game
 * socket, waits and then asks for the video. The outcome comes back through OnSucceedAd or
 * OnFailedAd. The price is looked up through the data service, which is why Construct has to run
 * before Initialize and Click.
 */
#include "game/results/VictoryRewardButton.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Text.h"
#include "game/ads/AdManagerBase.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/AmountHelper.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/minigames/chips/FreeChipsController.h"
#include "game/net/NetworkService.h"
#include "game/results/VictoryWindowPlayers.h"
#include "game/rewards/FlyingCurrencyTarget.h"
#include "game/ui/DialogManager.h"
#include "game/ui/VectorUtility.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

constexpr float secondsToCloseSocket = 0.5f;

}

void VictoryRewardButton::Fields(FieldList& f) {
    ButtonBase::Fields(f);
    f("collectChipsLabel", collectChipsLabel);
    f("txtChipsValue", txtChipsValue);
    f("bigChip", bigChip);
    f("bigChipText", bigChipText);
}

void VictoryRewardButton::Construct(Ref<IDataService> newDataService, Ref<NetworkService> newNetworkService) {
    dataService = newDataService;
    networkService = newNetworkService;
}

int VictoryRewardButton::Price() const {
    // Nothing is stored: the labels, the claim, the analytics and the big chip ask anew, and agree
    // as long as the config stays the same. A value other than "b" gives the A price.
    const bool isMore = dataService->RemoteConfig().FreeInflow == "b";
    return isMore ? PromotionData::VictoryRewardAdValueB : PromotionData::VictoryRewardAdValueA;
}

void VictoryRewardButton::Initialize() {
    const std::string chips = AmountHelper::GetFullText(Price());
    // Each label is optional, so a layout may have one of the two.
    if (collectChipsLabel)
        collectChipsLabel->text = LocalizationService::I->GetString("value_free_chips_button", chips);
    if (txtChipsValue) txtChipsValue->text = chips;
}

void VictoryRewardButton::Click() {
    // Stays off while the video is pending. OnFailedAd turns it on again; after a success the
    // whole object is hidden.
    button->SetInteractable(false);
    Stop(routine);
    routine = Start(CloseSocketAndShowAd());
}

// Until the video has begun no other button leads away from it.
Routine VictoryRewardButton::CloseSocketAndShowAd() {
    const Ref<VictoryWindowPlayers> results = Object().GetUp<VictoryWindowPlayers>();
    // Inside the results the whole window is locked, elsewhere just this object.
    GroupOpacity& buttons = GroupOpacity::Of(results ? results->Object() : Object());
    buttons.isInteractive = false;
    networkService->DisposeGameSocket();
    co_await Seconds(secondsToCloseSocket);
    ShowRewardedAd();
    // The others come back once the video has been asked for, not when it ends. This button is
    // still off from Click.
    buttons.isInteractive = true;
}

void VictoryRewardButton::ShowRewardedAd() {
    // OnSucceedAd shows the gain but credits nothing itself; the amount to claim travels in the
    // last argument.
    AdManagerBase::I->ShowRewardedVideo("VideoChipsMatchResults", {this, &VictoryRewardButton::OnSucceedAd},
                                        {this, &VictoryRewardButton::OnFailedAd},
                                        RewardAdSourceType::AfterMatch,
                                        FreeChipsController::ClaimWhenEarned(Price()));
    AnalyticsManager::RewardedFreeChipsEvent("pw_ad_r_after_match", Price());
}

void VictoryRewardButton::OnSucceedAd() {
    const int chips = Price();
    AnalyticsManager::RewardedFreeChipsEvent("pw_ad_r_ok_after_match", chips);
    SoundManager::PlayOneShot(SoundEffectType::Collect);
    AnimateBigChips(chips);
    Object().SetActive(false);
}

void VictoryRewardButton::OnFailedAd() {
    button->SetInteractable(true);
    DialogManager::Instance->HideLoading();
}

void VictoryRewardButton::AnimateBigChips(int chipsCount) {
    SceneObject& chip = *bigChip;
    bigChipText->text = "+" + AmountHelper::GetFullText(chipsCount);
    chip.SetActive(true);
    chip.SetWorldPosition(Canvas::Of(chip)->FromScreen(VectorUtility::GetScreenCenter()));
    // The follow-up is tied to the chip, because OnSucceedAd deactivates the button right after
    // this call.
    FlyingCurrencyTarget::ShowAndFly(chip, StoreBuyableItem::DominoChips)
        .Then(bigChip.Get(), [chip = bigChip] { chip->SetActive(false); });
}
