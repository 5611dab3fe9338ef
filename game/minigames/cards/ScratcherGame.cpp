/*
 * Runs one scratch card at a time. Setup deals the config out to the cells and StartGame keeps the
 * result to be completed. From then on the cells' events drive the game: the first touch is
 * announced, uncovered cells are counted, and the last one needed completes the result. ResetGame
 * must come between two cards, because Setup adds to winItems without emptying it.
 */
#include "game/minigames/cards/ScratcherGame.h"

#include "engine/scene/Clock.h"
#include "game/basics/LogProvider.h"
#include "game/ui/sound/SoundManager.h"

#include <algorithm>

namespace {

constexpr int ToWinAmount = 3;
constexpr double ScratchSoundCooldown = 0.5;

const EngineLog& logger = LogProvider::GetLogger("ScratcherGame");

}

void ScratcherGame::Fields(FieldList& f) {
    f("items", items);
}

void ScratcherGame::Created() {
    for (const Ref<ScratcherItem>& item : items) {
        item->OnTouch.Add(this, &ScratcherGame::OnTouchHandler);
        item->OnScretched.Add(this, &ScratcherGame::OnItemScrechedHandler);
    }
}

void ScratcherGame::Setup(const ScratcherGameConfig& newConfig) {
    config = newConfig;
    for (std::size_t i = 0; i < items.size(); ++i) {
        // This throws when the card has fewer items than there are cells.
        const ScratcherGameConfig::Item& hidden = config.items.at(i);
        items[i]->Setup(hidden);
        if (hidden.id != config.winItemId) continue;
        winItems.push_back(items[i]);
        prizeAmount = hidden.amount;
    }
}

void ScratcherGame::StartGame(const AsyncResult<int>& newResult) {
    result = newResult;
    Start(Play(result));
}

// The result comes by value, so the routine keeps its own when the next StartGame replaces the
// member.
Routine ScratcherGame::Play(AsyncResult<int> game) const {
    logger.Debug("start");
    SoundManager::I->PlaySingleSound(SoundEffectType::ScratcherNewTicket);
    co_await game;
    // A cancelled game ends without the sound of a win or a loss.
    if (game.IsDone()) {
        const bool hasWon = config.gameResultType == GameResultType::Win;
        SoundManager::I->PlaySingleSound(hasWon ? SoundEffectType::ScratcherWin
                                                : SoundEffectType::ScratcherLose);
    }
    logger.Debug("finish");
}

void ScratcherGame::ResetGame() {
    SoundManager::PlayOneShot(SoundEffectType::ScratcherStartGame);
    firstTouch = false;
    scratchedAmount = 0;
    winItems.clear();
    result.Cancel();
    for (const Ref<ScratcherItem>& item : items) item->Reset();
}

void ScratcherGame::EnableInteraction() {
    for (const Ref<ScratcherItem>& item : items) item->EnableInteraction();
}

void ScratcherGame::DisableInteraction() {
    for (const Ref<ScratcherItem>& item : items) item->DisableInteraction();
}

// --- What the finger does

void ScratcherGame::OnTouchHandler(float progress) {
    static const std::vector sounds = {SoundEffectType::Scratch1, SoundEffectType::Scratch2,
                                       SoundEffectType::Scratch3, SoundEffectType::Scratch4};
    // This stands before the check of the progress, so a touch counts as the first even while
    // nothing of an amount shows.
    if (!firstTouch) {
        firstTouch = true;
        OnFirstTouch.Raise();
    }
    const double now = Clock::Time();
    // After a sound at 10.0 seconds, a touch at 10.3 is silent and one at 10.5 is heard again.
    if (progress <= 0 || now - lastScratchSoundTime < ScratchSoundCooldown) return;
    SoundManager::PlayOneShot(sounds);
    lastScratchSoundTime = now;
}

void ScratcherGame::OnItemScrechedHandler(const std::string& itemId) {
    // Cells uncovered after the end change nothing.
    if (!result.IsPending()) return;
    logger.Debug("scratched {0}", itemId);
    switch (config.gameResultType) {
    case GameResultType::Win:
        // Other cells fail the first test and leave the count alone, so it reaches 3 with the
        // third winning cell. A losing card counts every cell instead.
        if (itemId == config.winItemId && ++scratchedAmount == ToWinAmount) Win();
        break;
    case GameResultType::Lose:
        if (++scratchedAmount < static_cast<int>(items.size())) break;
        logger.Debug("lose");
        result.Complete(0);
        break;
    case GameResultType::Cancel: result.Cancel(); break;
    }
}

void ScratcherGame::Win() {
    for (const Ref<ScratcherItem>& item : items) {
        std::ranges::find(winItems, item) != winItems.end() ? item->ShowWinSignal() : item->Darken();
    }
    logger.Debug("win - {0}", prizeAmount);
    result.Complete(prizeAmount);
}
