/*
 * Plays scratch cards for tokens, one after another in the same window. The view model holds the
 * current card, and the view deals it out and waits for the result. The request that spends the
 * token already names the prize the card hides, so it does not wait for the end of the game. A win
 * brings a new card and a profile update, a loss keeps the card, and the reset button covers the
 * cells and starts again.
 */
#include "game/minigames/cards/ScratcherMinigameView.h"

#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/minigames/cards/ScratcherCards.h"
#include "game/net/NetworkService.h"
#include "game/ui/DialogManager.h"

#include <algorithm>

namespace {

constexpr float secondsUntilProfile = 0.5f;

const EngineLog& logger = LogProvider::GetLogger("ScratcherMinigameViewModel");

// The weights add up to 551, so 1500 is on about 9% of the winning cards (50 / 551) and 3000000 on
// about 0.2%. Cells are matched by id, so ids must stay unique: 1350000 is listed twice, under two
// of them.
const std::vector<ScratcherGameConfig::Item>& DefaultItems() {
    static const std::vector<ScratcherGameConfig::Item> defaultItems = {
        {1500, "00", 50},   {3000, "01", 44},   {4500, "02", 43},   {6000, "03", 42},   {7500, "04", 41},
        {9000, "05", 40},   {15000, "06", 38},  {22500, "07", 37},  {30000, "08", 36},  {45000, "09", 35},
        {75000, "10", 30},  {150000, "11", 25}, {225000, "12", 20}, {300000, "13", 15}, {450000, "14", 10},
        {600000, "15", 9},  {750000, "16", 8},  {1050000, "17", 7}, {1200000, "18", 6}, {1350000, "19", 5},
        {1350000, "20", 4}, {1500000, "21", 3}, {2250000, "22", 2}, {3000000, "23", 1}};
    return defaultItems;
}

}

// --- The cards

ScratcherGameConfig ScratcherMinigameModel::GenerateNextConfig() const {
    // Of the numbers that can be drawn, just 0 gives a losing card.
    return Random::Range(0, 3) == 0 ? GenerateLoseConfig() : GenerateWinConfig();
}

ScratcherGameConfig ScratcherMinigameModel::GenerateWinConfig() const {
    return ScratcherCards::GenerateWinConfig(DefaultItems());
}

ScratcherGameConfig ScratcherMinigameModel::GenerateLoseConfig() const {
    // Nothing is excluded, and 12 of the 24 items are taken without repeating one, so no id is
    // there three times.
    return {.items =
                ScratcherCards::GetRandomUniqueItems(DefaultItems(), nullptr, ScratcherCards::CardAmount),
            .winItemId = "",
            .gameResultType = GameResultType::Lose};
}

// --- What they cost and bring

// Without an answer he scratches on: the token is taken and the prize paid when the line is back.
void ScratcherMinigameModel::SpendToken(int prize, const Callback<>& OnFailed) {
    if (!dataService->User().HasAnyToken()) {
        DialogManager::Instance->ShowUpsellDialog(UniversalDialogType::UpsellTokensTier1);
        return OnFailed();
    }
    // The reply can come after the window has closed, so the lambda holds copies and does not
    // capture this.
    const auto tell = [network = networkService, OnFailed](const WebResponse& reply) {
        if (reply.result != WebResponseResult::NoLine) network->UpdateProfile();
        // A refusal ends the game, while an accepted or unanswered request lets it go on.
        if (!reply.IsAccepted() && !reply.IsUnanswered()) OnFailed();
    };
    networkService->PlayForToken(MiniGameType::Scratcher, MiniGamePrizeType::Chips, prize,
                                 {networkService.Get(), tell});
}

void ScratcherMinigameModel::ShowPrize() const {
    networkService->UpdateProfile(secondsUntilProfile);
}

ScratcherMinigameViewModel::ScratcherMinigameViewModel(Own<ScratcherMinigameModel> model)
    : model(std::move(model)),
      config(this->model->GenerateNextConfig()) {}

void ScratcherMinigameViewModel::OnFirstTouchHandler() {
    const auto won = std::ranges::find(config.items, config.winItemId, &ScratcherGameConfig::Item::id);
    model->SpendToken(won == config.items.end() ? 0 : won->amount, {this, [this] { OnNotEnough.Raise(); }});
}

// Who has lost finds the same card again.
void ScratcherMinigameViewModel::OnResultHandler(int result) {
    logger.Debug("receive game result - {0}", result);
    if (result <= 0) return;
    // The game made its own copy in Setup, so the card on the table stays as it is until the next
    // Proceed.
    config = model->GenerateNextConfig();
    model->ShowPrize();
}

// --- The window

void ScratcherMinigameView::Fields(FieldList& f) {
    ScratcherView::Fields(f);
    f("bttnReset", bttnReset);
    f.Action("OnBttnResetHandler", &ScratcherMinigameView::OnBttnResetHandler);
}

void ScratcherMinigameView::OnCreate(const Bundle& bundle) {
    viewModel = bundle.Get<ScratcherMinigameViewModel>("viewModel");
    viewModel->OnNotEnough.Add(this, &ScratcherMinigameView::OnNotEnoughHandler);
    scratcher->OnFirstTouch.Add(this, &ScratcherMinigameView::OnFirstTouchHandler);
    Start(Proceed());
}

Routine ScratcherMinigameView::Proceed() {
    // The result of the last card is already used up, so each card gets a new one before StartGame
    // passes it on.
    gameResult = {};
    scratcher->Setup(viewModel->Config());
    // OnNotEnoughHandler may have switched this off during the card before.
    scratcher->EnableInteraction();
    scratcher->StartGame(gameResult);
    const int won = co_await gameResult;
    bttnReset->Object().SetActive(true);
    viewModel->OnResultHandler(won);
}

void ScratcherMinigameView::OnNotEnoughHandler() {
    scratcher->DisableInteraction();
    gameResult.Cancel();
}

void ScratcherMinigameView::OnBttnResetHandler() {
    bttnReset->Object().SetActive(false);
    // This must come before Proceed: ResetGame cancels the result the game holds and empties
    // winItems, which would undo a card that has just been set up.
    scratcher->ResetGame();
    Start(Proceed());
}
