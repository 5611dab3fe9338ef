#pragma once
#include "engine/scene/Routine.h"
#include "game/data/BonusData.h"
#include "game/data/WindowType.h"
#include "game/data/goods/Reward.h"
#include "game/social/online/processors/ScriptableProcessor.h"

#include <deque>
#include <vector>

struct WebResponse;

// Gifts. Each has a dialog of its own, one after the other, and the server gives it when its button is
// pressed. One that cannot be shown, or is closed without the button, comes again with the next screen.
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

private:
    void PendBonus(const BonusData& bonus); // the server gives each only once
    bool IsPending(std::string_view bonusId) const;
    void HandleInternal();
    void KeepGiftsOfPlayer();
    void WaitForScreen();
    static bool CanShowBonusDialog();
    void ShowReward(const BonusData& bonus);
    void OnScreenChangedHandler(WindowType window);

    void OnRewardButtonPressed();
    void OnServerBonusReceivedHandler(const BonusData& bonus, const Reward& reward, bool isRewarded,
                                      const WebResponse& response);
    Routine ShowRewards(Reward reward, std::string action);

    std::deque<BonusData> pendingProcessBonuses; // the first one may be seen already
    std::vector<Uri> processedLinks;
};
