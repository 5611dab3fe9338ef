/*
 * Plays a scratch card that wins, and sees to its prize. The prize is held with the network
 * service as soon as the card is drawn, be it a waiting card or one drawn for the window. From
 * there it is claimed after the game, given up through Leave, or taken when the window goes before
 * the game is done.
 */
#include "game/minigames/cards/ScratcherMatchResultView.h"

#include "game/minigames/cards/ScratcherCards.h"
#include "game/net/NetworkService.h"

#include <algorithm>

namespace {

constexpr float secondsToSeeWin = 1;
constexpr float secondsUntilClaim = 1.2f; // while the results celebrate

int PrizeOn(const ScratcherGameConfig& card) {
    // The search needs no check for the end, since GenerateWinConfig puts the winner on the card
    // three times.
    return std::ranges::find(card.items, card.winItemId, &ScratcherGameConfig::Item::id)->amount;
}

// Also when the player has left the results meanwhile.
Routine Claim(Ref<NetworkService> network, int chips, std::string heldPrize) {
    co_await Seconds(secondsUntilClaim);
    network->GetMiniGameRewardSecretly(MiniGameType::Scratcher, TokenType::Free, MiniGamePrizeType::Chips,
                                       chips, heldPrize);
}

}

WonScratchCard WonScratchCard::Draw(NetworkService& network,
                                    const std::vector<ScratcherGameConfig::Item>& prizes) {
    const ScratcherGameConfig config = ScratcherCards::GenerateWinConfig(prizes);
    return {config, network.HoldPrize({MiniGameType::Scratcher, TokenType::Free, MiniGamePrizeType::Chips,
                                       PrizeOn(config)})};
}

WaitingScratchCard::~WaitingScratchCard() {
    // Take leaves card empty, so this is for a card that no window has taken.
    if (card && network) network->TakePrize(card->heldPrize);
}

WonScratchCard ScratcherMatchResultModel::TakeCard() const {
    const Ref<WaitingScratchCard> waiting = WaitingScratchCard::I;
    std::optional<WonScratchCard> card = waiting ? waiting->Take() : std::nullopt;
    return card ? std::move(*card) : WonScratchCard::Draw(*networkService, prizes);
}

void ScratcherMatchResultModel::RequestPrizeFromServer(int result, const std::string& heldPrize) const {
    // Proceed and OnDestroy can both get here with the same card. The completed reward stops the
    // second claim.
    if (result <= 0 || rewardResult.IsDone()) return;
    rewardResult.Complete(); // unless the line broke
    // The routine runs on the service and not on the window, which may close during the wait.
    networkService->Start(Claim(networkService, result, heldPrize));
}

// The member model is declared before card and so is ready when the card is taken. It needs this->
// because the parameter of the same name has been moved from.
ScratcherMatchResultViewModel::ScratcherMatchResultViewModel(ScratcherMatchResultModel model)
    : model(std::move(model)),
      card(this->model.TakeCard()) {}

void ScratcherMatchResultViewModel::GiveUpPrize() const {
    model.Network().GiveUpPrize(card.heldPrize);
}

void ScratcherMatchResultViewModel::TakePrize() const {
    model.Network().TakePrize(card.heldPrize);
}

void ScratcherMatchResultView::Fields(FieldList& f) {
    ScratcherView::Fields(f);
    f.Action("Leave", &ScratcherMatchResultView::Leave);
}

void ScratcherMatchResultView::OnCreate(const Bundle& bundle) {
    viewModel = bundle.Get<ScratcherMatchResultViewModel>("viewModel");
    Start(Proceed());
}

Routine ScratcherMatchResultView::Proceed() {
    scratcher->Setup(viewModel->Config());
    scratcher->StartGame(gameResult);
    const int won = co_await gameResult;
    co_await Seconds(secondsToSeeWin);
    viewModel->OnResultHandler(won);
}

void ScratcherMatchResultView::Leave() {
    viewModel->GiveUpPrize();
    Close();
}

// Who has found the three and closes the window at once has won as well. So has he whose line broke.
void ScratcherMatchResultView::OnDestroy() {
    // There is no model if OnCreate has not run. The result is read before the base class does its
    // own part.
    if (viewModel)
        gameResult.IsDone() ? viewModel->OnResultHandler(gameResult.Value()) : viewModel->TakePrize();
    ScratcherView::OnDestroy();
}
