#pragma once
#include "game/minigames/cards/ScratcherView.h"

#include <optional>
#include <string>
#include <utility>

class NetworkService;

// The card that the results of a match offer for a video. It always wins, and what it wins is the player's as
// soon as he has seen the video, unless he leaves the card himself.
struct WonScratchCard {
    ScratcherGameConfig config;
    std::string heldPrize; // its id

    static WonScratchCard Draw(NetworkService& network, const std::vector<ScratcherGameConfig::Item>& prizes);
};

// One that waits until its window can open. If it never does, the prize is paid without it.
class WaitingScratchCard : public Host {
public:
    static inline Ref<WaitingScratchCard> I;

    WaitingScratchCard(Ref<NetworkService> network, WonScratchCard card)
        : network(network),
          card(std::move(card)) {
        I = this;
    }
    ~WaitingScratchCard() override;

    std::optional<WonScratchCard> Take() { return std::exchange(card, {}); }

private:
    Ref<NetworkService> network;
    std::optional<WonScratchCard> card;
};

class ScratcherMatchResultModel {
public:
    using Item = ScratcherGameConfig::Item;

    // The reward is done when the prize is on its way.
    ScratcherMatchResultModel(Ref<NetworkService> networkService, std::vector<Item> prizes,
                              AsyncResult<> rewardResult)
        : networkService(networkService),
          prizes(std::move(prizes)),
          rewardResult(std::move(rewardResult)) {}

    WonScratchCard TakeCard() const; // the one that waits, or a new one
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

    const ScratcherGameConfig& Config() const { return card.config; }
    void OnResultHandler(int result) const { model.RequestPrizeFromServer(result, card.heldPrize); }
    void GiveUpPrize() const;
    void TakePrize() const; // the card went without him

private:
    const ScratcherMatchResultModel model;
    const WonScratchCard card;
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
