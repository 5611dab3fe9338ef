#pragma once
#include "engine/scene/AsyncResult.h"
#include "game/minigames/cards/ScratcherItem.h"

// A card to scratch. One that wins hides the same amount in three of its cells, and ends when the player has
// found them; one that loses ends when all cells are uncovered.
class ScratcherGame : public Component {
public:
    Event<> OnFirstTouch; // of each card

    void Setup(const ScratcherGameConfig& newConfig);
    // The result is the amount that was won, or 0. Cancelling it ends the game as well.
    void StartGame(const AsyncResult<int>& newResult);
    void ResetGame(); // makes room for the next card

    void EnableInteraction();
    void DisableInteraction();

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Destroyed() override { result.Cancel(); }

private:
    Routine Play(AsyncResult<int> game) const;
    void OnTouchHandler(float progress);
    void OnItemScrechedHandler(const std::string& itemId);
    void Win();

    std::vector<Ref<ScratcherItem>> items;
    std::vector<Ref<ScratcherItem>> winItems; // the three alike
    ScratcherGameConfig config;
    AsyncResult<int> result;
    int scratchedAmount = 0; // of the cells that count
    int prizeAmount = 0;
    bool firstTouch = false;
    double lastScratchSoundTime = 0;
};
