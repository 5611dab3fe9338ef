/*
 * Keeps the rules of play sorted from the highest priority down and leaves the whole turn to the
 * first that applies. SetDescription must come before GetTurn, which otherwise gives no turn, and
 * so must SetSettings, since the rules read the settings through a pointer that starts out null.
 */
#include "game/bots/AiController.h"

#include "game/bots/Strategy.h"
#include "game/table/MatchData.h"

#include <algorithm>

AiController::AiController(std::vector<std::unique_ptr<Strategy>> newStrategies)
    : strategies(std::move(newStrategies)) {
    // Stable, so rules of equal priority keep the order in which they were passed in.
    std::ranges::stable_sort(strategies, std::greater(), &Strategy::Priority);
}
AiController::AiController(AiController&&) noexcept = default;
AiController::~AiController() = default;

AiController AiController::Create(std::vector<std::unique_ptr<Strategy>> strategies) {
    return AiController(std::move(strategies));
}

AiController AiController::CreateDefault() {
    std::vector<std::unique_ptr<Strategy>> strategies;
    strategies.push_back(std::make_unique<FirstMoveStrategy>(9999));
    strategies.push_back(std::make_unique<BoneyardStrategy>(1000));
    strategies.push_back(std::make_unique<BlockStrategy>(900));
    strategies.push_back(std::make_unique<ScoreStrategy>(700));
    // Applies to everything, so it has to stay the lowest: a rule below it would never be asked.
    strategies.push_back(std::make_unique<SimpleStrategy>(0));
    return Create(std::move(strategies));
}

void AiController::SetDescription(MatchData& data) {
    matchData = &data;
    // Fetched once, here: when another player is to move, SetDescription has to be called again.
    playerInfo = &data.CurrentPlayerInfo();
}

std::optional<Turn> AiController::GetTurn() {
    if (!playerInfo) return std::nullopt;
    for (const std::unique_ptr<Strategy>& strategy : strategies) {
        if (strategy->IsApplicable(*this)) return strategy->GetTurn(*this);
    }
    return std::nullopt;
}
