#pragma once
#include "game/minigames/cards/ScratcherView.h"

#include <utility>

class NetworkService;

// The card that the results of a match offer for a video. It always wins.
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
    void RequestPrizeFromServer(int result) const; // once

private:
    Ref<NetworkService> networkService;
    std::vector<Item> prizes;
    AsyncResult<> rewardResult;
};

class ScratcherMatchResultViewModel : public Host {
public:
    explicit ScratcherMatchResultViewModel(ScratcherMatchResultModel model)
        : model(std::move(model)),
          config(this->model.GenerateConfig()) {}

    const ScratcherGameConfig& Config() const { return config; }
    void OnResultHandler(int result) const { model.RequestPrizeFromServer(result); }

private:
    const ScratcherMatchResultModel model;
    const ScratcherGameConfig config;
};

class ScratcherMatchResultView : public ScratcherView {
protected:
    void OnCreate(const Bundle& bundle) override;
    void OnDestroy() override;

private:
    Routine Proceed();
    void PublishResult() const;

    Ref<ScratcherMatchResultViewModel> viewModel;
};
