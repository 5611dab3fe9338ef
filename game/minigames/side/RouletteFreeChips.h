#pragma once
#include "engine/scene/AsyncResult.h"
#include "game/minigames/side/RouletteFreeChipsItem.h"

#include <vector>

// A light that runs from slot to slot, there and back, until it is stopped.
class RouletteFreeChips : public Component {
public:
    // What each slot brings. Those without an entry bring nothing.
    void InitializeRoulette(const std::vector<RouletteFreeChipsConfig::Item>& configs);
    // The result is what the slot brings on which the light stops. Cancelling it ends the game as well.
    void StartGame(const AsyncResult<int>& result);
    void StopGame() { isSpinning = false; }

    void Fields(FieldList& f) override;

private:
    Routine Run(AsyncResult<int> result);
    void Step();

    std::vector<Ref<RouletteFreeChipsItem>> items;
    float delay = 0.2f; // seconds from one to the next
    bool isSpinning = false;
    int currentActiveIndex = -1;
    bool isForwardDirection = true;
};
