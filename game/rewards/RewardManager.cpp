/*
 * Turns rewards into requests to the network service, in two ways. GetReward takes the next one
 * from rewardConfig and asks for its items, with a follow-up for chips that raises two events;
 * ClaimReward is static and takes a reward that the caller already has. What ads can give comes as
 * JSON from the remote config, read at the start and again after each sign-in.
 */
#include "game/rewards/RewardManager.h"

#include "engine/text/Log.h"
#include "game/ads/RewardConfig.h"
#include "game/basics/events/EventListener.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/goods/Reward.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"

namespace {

constexpr float secondsUntilBonus = 1;

}

void RewardManager::Fields(FieldList& f) {
    f("GetRewardListener", GetRewardListener);
    f("rewardConfig", rewardConfig);
    f.Action("GetReward", &RewardManager::GetReward);
}

void RewardManager::Created() {
    networkService = Services::Get<NetworkService>();
    if (!I) I = this;
}

void RewardManager::Enabled() {
    EventListener::OpenListener(GetRewardListener);
}

void RewardManager::Disabled() {
    EventListener::CloseListener(GetRewardListener);
}

void RewardManager::Started() {
    InitializeRewardConfig();
    if (networkService) networkService->OnSignInComplete.Add(this, &RewardManager::InitializeRewardConfig);
}

void RewardManager::InitializeRewardConfig() {
    const std::string& config = Services::Get<IDataService>()->RemoteConfig().RewardConfig;
    std::vector<AdRewardItem> rewards;
    // The list starts empty on each run, so a second sign-in hands over a new list and does not
    // add to the first.
    Json::Parse(config)["ConfigDataField"]["Items"].To(rewards);
    rewardConfig->SetConfigData(rewards);
}

void RewardManager::GetReward() {
    const std::optional<AdRewardItem> earned = rewardConfig->GetNextReward();
    // With nothing left to claim, no request goes out and no event is raised.
    if (!earned) return;
    Log::Info("reward Item {}", Json::Write(*earned));
    const Reward reward(*earned);
    for (const RewardItem& item : reward.Items()) {
        // Made anew for each item, so that the follow-up of chips does not carry over to the next
        // one. The amount is copied into it, as the reward itself is local to this method.
        Callback<> after;
        if (item.Type() == StoreBuyableItem::DominoChips)
            after = {this, [this, chips = item.Amount()] { ShowCollectedBonus(chips); }};
        networkService->WinThing(item.Amount(), item.Type(), CurrencyFlowPlace::Ad, after);
    }
}

void RewardManager::ShowCollectedBonus(int chips) {
    // Listeners of the first event get the amount, those of the second only the seconds to wait.
    OnGetChipsReward.Raise(chips);
    networkService->OnRewarded.Raise(secondsUntilBonus);
}

void RewardManager::ClaimReward(const Reward& reward, bool forceProfileUpdateAfterClaim) {
    // There is no instance here whose member could be used, so the service is fetched for each
    // call.
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    for (const RewardItem& item : reward.Items()) {
        network->WinThingSecretly(item.Amount(), item.Type(), reward.Reason());
    }
    // Once for the whole reward, and after its requests: an update sent before them could not
    // include the items.
    if (forceProfileUpdateAfterClaim) network->UpdateProfile();
}
