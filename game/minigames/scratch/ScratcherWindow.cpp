/*
 * Runs the scratch card's game from the first touch to the result, between the mask, the server
 * and what stands beside the card. PrepareToStart lays out a ticket, and the mask's OnMaskClicked
 * leads to StartGame, which unlocks the cover at once and sends the token's use to the server. The
 * answer comes to TakeAnswer while the player is already scratching, and the mask's OnWin or
 * OnLose shows the end. UpdateState is the one place where the state changes, and it redraws
 * panels and button from it.
 */
#include "game/minigames/scratch/ScratcherWindow.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Text.h"
#include "game/ads/AdManagerBase.h"
#include "game/analytics/PurchaseAnalytics.h"
#include "game/basics/AmountHelper.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/player/UserData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/bars/InfoSquareButton.h"
#include "game/menu/cards/BigBlocksGrid.h"
#include "game/minigames/scratch/ScratcherMaskBehavior.h"
#include "game/net/NetworkService.h"
#include "game/rewards/MovingCurrencyContainer.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/windows/FullscreenWindowBehavior.h"

#include <algorithm>

namespace {

constexpr float shakeSeconds = 0.5f;
constexpr float shakeStrength = 8;
constexpr int flyingChips = 8;
constexpr double longestWaitForToken = 10; // that a video has brought

}

void ScratcherWindow::Fields(FieldList& f) {
    f("mask", mask);
    f("window", window);
    f("crossButton", crossButton);
    f("ScratcherMainWindow", ScratcherMainWindow);
    f("win", win);
    f("lose", lose);
    f("tips", tips);
    f("game", game);
    f("playAgainButton", playAgainButton);
    f("forToken", forToken);
    f("forVideo", forVideo);
    f("winText", winText);
    f("maxWin", maxWin);
    f("flight", flight);
    f.Action("PrepareAndWatchAd", &ScratcherWindow::PrepareAndWatchAd);
    f.Action("BuyToken", &ScratcherWindow::BuyToken);
    f.Action("PressCrossButton", &ScratcherWindow::PressCrossButton);
}

void ScratcherWindow::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    mask->OnMaskClicked.Add(this, &ScratcherWindow::StartGame);
    mask->OnWin.Add(this, &ScratcherWindow::ShowGameResult);
    mask->OnLose.Add(this, &ScratcherWindow::OnLoseHandler);
    window->OnHideWindow.Add(this, &ScratcherWindow::OnHideWindow);
    maxWin->text = AmountHelper::GetFullText(mask->HighestAmount());
}

void ScratcherWindow::Enabled() {
    dataService->User().OnUpdated.AddForNow(this, &ScratcherWindow::ShowBalance);
}

void ScratcherWindow::Started() {
    PrepareToStart();
}

// Covers a window that is closed in the middle of a game, when the mask has not reported any end.
void ScratcherWindow::Destroyed() {
    dataService->MiniGames().StopMiniGamesProgress();
    networkService->UpdateProfile();
}

// --- A game

void ScratcherWindow::PrepareToStart() {
    mask->PrepareGame();
    UpdateState(ScratcherWindowType::Game);
    // Has to follow UpdateState, which hides the button in the Game state. Without a token it must
    // be there, as it is the way to a video.
    if (!dataService->User().HasAnyToken()) playAgainButton->SetActive(true);
}

void ScratcherWindow::StartGame() {
    if (Situation::LostConnectionMain()) return DialogManager::Instance->ShowNoInternetDialog();
    // Asked before the ticket is unlocked, so a player without tokens sees the offer and the
    // ticket stays covered.
    if (!dataService->User().HasAnyToken()) return OfferTokens();
    // A new ticket may already lie there while the server still owes an answer for the last one.
    // The touch is then ignored, and the next one tries again.
    if (isSpending || !mask->HasTicket()) return;
    neverPlay = false;
    mask->SetGameStarted();
    dataService->MiniGames().SetMiniGameInProgress(MiniGameType::Scratcher);
    SoundManager::PlayOneShot(SoundEffectType::ScratcherStartGame);
    UpdateState(ScratcherWindowType::Game);
    // Set before the request goes out, so that the answer, however soon it comes, is what clears
    // it.
    isSpending = true;
    // A losing ticket has no prize; a default ScratcherPrizeData is sent for it.
    const ScratcherPrizeData prize = mask->GetPrize().value_or(ScratcherPrizeData{});
    networkService->PlayForToken(MiniGameType::Scratcher, prize.type, prize.amount,
                                 {this, &ScratcherWindow::TakeAnswer});
}

// The profile is asked for before the prize is claimed, so that the balance does not tell what is still
// covered. Without an answer he scratches on: the token is taken and the prize paid when the line is back.
void ScratcherWindow::TakeAnswer(const WebResponse& reply) {
    isSpending = false;
    if (reply.result != WebResponseResult::NoLine) networkService->UpdateProfile();
    // Only a refusal goes on from here. An accepted or unanswered request leaves the game as it
    // is.
    if (reply.IsAccepted() || reply.IsUnanswered()) return;
    // The token was refused, so the begun game is taken back and a new ticket laid out.
    // OfferTokens comes last because PrepareToStart sets the state to Game, which would otherwise
    // replace BuyToken. The purchase reason is set before the dialog that may lead to a purchase.
    mask->SetGameFinished();
    dataService->MiniGames().StopMiniGamesProgress();
    PrepareToStart();
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::LowTokensScratcher);
    OfferTokens();
}

void ScratcherWindow::OfferTokens() {
    DialogManager::Instance->ShowUpsellDialog(UniversalDialogType::UpsellTokensTier1);
    UpdateState(ScratcherWindowType::BuyToken);
}

// --- How it ends

void ScratcherWindow::ShowGameResult(const ScratcherPrizeData& prize) {
    SoundManager::PlayOneShot(SoundEffectType::ScratcherWin);
    // Locks the cover, so that further strokes don't make the mask report the same win again.
    mask->SetGameFinished();
    networkService->UpdateProfile();
    winText->text = prize.Name;
    UpdateState(ScratcherWindowType::Win);
    // A MiniGamesWinData with nothing but the type is made just to turn the prize type into the
    // kind that flies.
    flight->Move(flyingChips, MiniGamesWinData{.PrizeType = prize.type}.WinType());
}

void ScratcherWindow::OnLoseHandler() {
    SoundManager::PlayOneShot(SoundEffectType::ScratcherLose);
    mask->SetGameFinished();
    UpdateState(ScratcherWindowType::Lose);
    Tween::ShakePosition(*ScratcherMainWindow, shakeStrength, shakeSeconds);
}

// --- Another one

void ScratcherWindow::PrepareAndWatchAd() {
    // A token that is already there is used first, and no video is shown.
    if (dataService->User().HasAnyToken()) return PrepareToStart();
    const auto takeToken = [this] {
        // Hidden while the token is on its way, so that a second press can't ask for another
        // video.
        playAgainButton->SetActive(false);
        Start(PrepareWithToken());
    };
    AdManagerBase::I->ShowRewardedVideo("Scratcher", {this, takeToken},
                                        {this, &ScratcherWindow::PrepareToStart},
                                        RewardAdSourceType::ScratcherMatchResult);
}

Routine ScratcherWindow::PrepareWithToken() {
    const double end = Clock::Time() + longestWaitForToken;
    // The video's end and the token's arrival in the balance are two events, hence the wait. If
    // the time runs out first, a ticket is laid out all the same, and PrepareToStart brings the
    // button back.
    co_await Until([=, this] { return dataService->User().HasAnyToken() || Clock::Time() > end; });
    PrepareToStart();
}

void ScratcherWindow::BuyToken() {
    MainMenuManager::I->info->OpenStore(StoreSubPageBehavior::SubPageType::Tokens,
                                        WindowType::ScratcherMiniGame);
}

void ScratcherWindow::PressCrossButton() {
    crossButton->Press();
}

// --- What stands beside the card

void ScratcherWindow::UpdateState(ScratcherWindowType type) {
    state = type;
    SetWindow();
    SetButton();
}

void ScratcherWindow::SetWindow() const {
    using enum ScratcherWindowType;
    win->SetActive(state == Win);
    lose->SetActive(state == Lose);
    // BuyToken has no panel of its own and shares the tips.
    tips->SetActive(state == Tips || state == BuyToken);
    game->SetActive(state == Game);
}

void ScratcherWindow::SetButton() const {
    using enum ScratcherWindowType;
    const bool hasToken = dataService->User().HasAnyToken();
    // True only after a game has been started in this window, with a token left and no card being
    // scratched.
    const bool isNextOneReady = !neverPlay && hasToken && !mask->GameInProgress();
    // After a result the button is there with or without a token; the two labels below tell which
    // way it leads.
    playAgainButton->SetActive(state == Win || state == Lose || (state == Tips && isNextOneReady));
    forToken->SetActive(hasToken);
    forVideo->SetActive(!hasToken);
}

// Tokens may have come meanwhile.
void ScratcherWindow::ShowBalance(const UserData& user) {
    forToken->SetActive(user.HasAnyToken());
    forVideo->SetActive(!user.HasAnyToken());
    // The ticket prepared earlier is still untouched, so going back to Game is enough to play it.
    // In other states only the labels change, and a result stays in view.
    if (user.HasAnyToken() && state == ScratcherWindowType::BuyToken) UpdateState(ScratcherWindowType::Game);
}

void ScratcherWindow::OnHideWindow() {
    const Ref<MainMenuManager> menu = MainMenuManager::I;
    // The menu or its games window may be gone by now; then there is nothing to scroll.
    const Ref<BigBlocksGrid> games =
        menu ? menu->info->GetWindow<BigBlocksGrid>(WindowType::MiniGameScreen) : nullptr;
    if (games) games->SetScrollToElement(0);
}
