#pragma once
#include "engine/scene/Routine.h"
#include "game/data/BonusData.h"
#include "game/data/WindowType.h"
#include "game/data/goods/Reward.h"
#include "game/social/online/processors/ScriptableProcessor.h"

#include <set>
#include <string>
#include <vector>

struct WebResponse;

// Gifts. Each has a dialog of its own, one after the other, and the server gives it when its button is
// pressed. One that cannot be shown, or is closed without the button, comes again with the next screen. Until
// the server has answered, this device keeps it for the player.
class RewardableProcessor : public ScriptableProcessor {
public:
    static constexpr std::string_view bonusKey = "bonus";
    static constexpr std::string_view actionKey = "action";

    using ScriptableProcessor::ScriptableProcessor;

    // Each link is good for one gift in a run of the game.
    void Handle(const Uri& link) override;
    bool IsApplicable(const INotification& notification) const override { return notification.Has(bonusKey); }
    void Handle(const INotification& notification) override;
    bool HasToBeTaken(const INotification& notification) const override {
        return IsPending(notification.Value(bonusKey));
    }
    void Resume() override;

private:
    static void PendBonus(const BonusData& bonus); // the server gives each only once
    static bool IsPending(std::string_view bonusId);
    void HandleInternal();
    void WaitForScreen();
    static bool CanShowBonusDialog();
    void ShowReward(const BonusData& bonus);
    void OnScreenChangedHandler(WindowType window);

    void OnRewardButtonPressed(const BonusData& bonus);
    void OnServerBonusReceivedHandler(const BonusData& bonus, const Reward& reward, bool isRewarded,
                                      const WebResponse& response);
    Routine ShowRewards(Reward reward, std::string action);

    std::set<std::string> askedFor; // the ids of those that the server has not answered yet
    std::vector<Uri> processedLinks;
};
