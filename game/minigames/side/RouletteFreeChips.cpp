/*
 * Runs a light along a row of slots and reports the amount of the one where it stops. StartGame
 * starts Run, which calls Step and waits for delay, until StopGame clears isSpinning or the result
 * is settled from outside. InitializeRoulette has to come first, as the lit slot's Value becomes
 * the result.
 */
#include "game/minigames/side/RouletteFreeChips.h"

#include "game/basics/LogProvider.h"

#include <algorithm>

namespace {

const EngineLog& logger = LogProvider::GetLogger("RouletteFreeChips");

}

void RouletteFreeChips::Fields(FieldList& f) {
    f("items", items);
    f("delay", delay);
}

void RouletteFreeChips::InitializeRoulette(const std::vector<RouletteFreeChipsConfig::Item>& configs) {
    for (std::size_t i = 0; i < std::min(items.size(), configs.size()); ++i) items[i]->SetupItem(configs[i]);
}

void RouletteFreeChips::StartGame(const AsyncResult<int>& result) {
    Start(Run(result));
}

Routine RouletteFreeChips::Run(AsyncResult<int> result) {
    isSpinning = true;
    isForwardDirection = true;
    currentActiveIndex = -1;
    for (const Ref<RouletteFreeChipsItem>& item : items) item->DisableItem();
    // Both conditions are read again after the wait, so a stop takes no further step: the slot lit
    // at that moment counts.
    while (isSpinning && result.IsPending()) {
        Step();
        co_await Seconds(delay);
    }
    RouletteFreeChipsItem& lit = *items.at(static_cast<std::size_t>(currentActiveIndex));
    if (!result.IsPending()) {
        lit.DisableItem();
        logger.Debug("canceled");
    } else {
        result.Complete(lit.Value);
        logger.Debug("result - {}", lit.Value);
    }
}

void RouletteFreeChips::Step() {
    const int last = static_cast<int>(items.size()) - 1;
    if (currentActiveIndex >= 0) items[static_cast<std::size_t>(currentActiveIndex)]->DisableItem();
    currentActiveIndex = std::clamp(currentActiveIndex + (isForwardDirection ? 1 : -1), 0, last);
    // Turns on reaching an end, so that end is lit once per pass: four slots give 0, 1, 2, 3, 2,
    // 1, 0, 1.
    if (currentActiveIndex == (isForwardDirection ? last : 0)) isForwardDirection = !isForwardDirection;
    items[static_cast<std::size_t>(currentActiveIndex)]->EnableItem();
}
