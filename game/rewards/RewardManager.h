#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

class EventListener;
class NetworkService;
class Reward;
class RewardConfig;
struct AdRewardItem;

// Asks the server for what the player was given by ads and by the game's own bonuses.
class RewardManager : public Component {
public:
    static inline Ref<RewardManager> I;
    static inline Event<int> OnGetChipsReward; // the chips of an ad

    // The oldest reward of an ad that was not claimed yet.
    void GetReward();
    // With the flag the player's balances are up to date afterwards.
    static void ClaimReward(const Reward& reward, bool forceProfileUpdateAfterClaim);

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Started() override;
    void Disabled() override;

private:
    void InitializeRewardConfig();
    void ShowCollectedBonus(int chips);

    Ref<EventListener> GetRewardListener;
    Ref<RewardConfig> rewardConfig;
    Ref<NetworkService> networkService;
};
