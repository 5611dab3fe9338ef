#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"

#include <span>
#include <vector>

class BigChipsAnimation;
class CollectFreeChipsButton;
class CollectRewardedChipsButton;
class FreeRewardTextTimer;
class IDataService;
class NetworkService;
class Text;

// The free chips: those that come by themselves, and four videos, each of which brings twice as much as the
// one before. They are watched in order; a day after the last one all four can be watched again.
class FreeChipsController : public Component {
public:
    // Each time before the player sees them.
    void Construct();
    void Initialize();

    void UpdateButtons();
    void SetFreeChipsRewardText();
    void UpdateText();

    void ShowRewardedAd(int index);
    // Claims what a video brings beyond the chips of the advert itself, if anything.
    static void ClaimReward(int rewardChips);
    // The same as soon as the player has earned it, whatever becomes of the window.
    static Callback<> ClaimWhenEarned(int rewardChips);

    void Fields(FieldList& f) override;

protected:
    void Frame() override;

private:
    std::span<const int> Rewards() const; // of each video, as decided from afar
    static void TakeStep(int index, int chips);
    void OnSucceedAd(int chips);
    void OnFailedAd();

    Ref<CollectFreeChipsButton> freeChipsButton;
    std::vector<Ref<CollectRewardedChipsButton>> buttons;
    std::vector<Ref<Text>> chipsTexts;
    Ref<FreeRewardTextTimer> freeRewardTextTimer;
    Ref<BigChipsAnimation> bigChipsAnimation;

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
};
