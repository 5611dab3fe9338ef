#include "game/minigames/cards/ScratcherMatchResultView.h"

#include "game/minigames/cards/ScratcherCards.h"
#include "game/net/NetworkService.h"

namespace {

constexpr float secondsToSeeWin = 1;
constexpr float secondsUntilClaim = 1.2f; // while the results celebrate
constexpr float secondsUntilProfile = 0.3f;

// Also when the player has left the results meanwhile.
Routine Claim(Ref<NetworkService> network, int chips) {
    co_await Seconds(secondsUntilClaim);
    network->GetMiniGameRewardSecretly(MiniGameType::Scratcher, TokenType::Free, MiniGamePrizeType::Chips,
                                       chips);
    network->UpdateProfile(secondsUntilProfile);
}

}

ScratcherGameConfig ScratcherMatchResultModel::GenerateConfig() const {
    return ScratcherCards::GenerateWinConfig(prizes);
}

void ScratcherMatchResultModel::RequestPrizeFromServer(int result) const {
    if (result <= 0 || !rewardResult.IsPending()) return;
    rewardResult.Complete();
    networkService->Start(Claim(networkService, result));
}

void ScratcherMatchResultView::OnCreate(const Bundle& bundle) {
    viewModel = bundle.Get<ScratcherMatchResultViewModel>("viewModel");
    Start(Proceed());
}

Routine ScratcherMatchResultView::Proceed() {
    scratcher->Setup(viewModel->Config());
    scratcher->StartGame(gameResult);
    co_await gameResult;
    co_await Seconds(secondsToSeeWin);
    PublishResult();
}

// Who has found the three and closes the window at once has won as well.
void ScratcherMatchResultView::OnDestroy() {
    PublishResult();
    ScratcherView::OnDestroy();
}

void ScratcherMatchResultView::PublishResult() const {
    if (gameResult.IsDone() && viewModel) viewModel->OnResultHandler(gameResult.Value());
}
