#pragma once
#include "game/minigames/cards/ScratcherView.h"

#include <string>
#include <utility>

class NetworkService;

// The card that the results of a match offer for a video. It always wins, and what it wins is the player's,
// unless he leaves it himself.
class ScratcherMatchResultModel {
public:
    using Item = ScratcherGameConfig::Item;

    // The reward is done when the prize is on its way.
    ScratcherMatchResultModel(Ref<NetworkService> networkService, std::vector<Item> prizes,
                              AsyncResult<> rewardResult)
        : networkService(networkService),
          prizes(std::move(prizes)),
          rewardResult(std::move(rewardResult)) {}

    ScratcherGameConfig GenerateConfig() const;
    void RequestPrizeFromServer(int result, const std::string& heldPrize) const; // once
    NetworkService& Network() const { return *networkService; }

private:
    Ref<NetworkService> networkService;
    std::vector<Item> prizes;
    AsyncResult<> rewardResult;
};

class ScratcherMatchResultViewModel : public Host {
public:
    explicit ScratcherMatchResultViewModel(ScratcherMatchResultModel model);

    const ScratcherGameConfig& Config() const { return config; }
    void OnResultHandler(int result) const { model.RequestPrizeFromServer(result, heldPrize); }
    void GiveUpPrize() const;
    void TakePrize() const; // the card went without him

private:
    const ScratcherMatchResultModel model;
    const ScratcherGameConfig config;
    const std::string heldPrize; // its id
};

class ScratcherMatchResultView : public ScratcherView {
public:
    void Leave();

    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;
    void OnDestroy() override;

private:
    Routine Proceed();

    Ref<ScratcherMatchResultViewModel> viewModel;
};
