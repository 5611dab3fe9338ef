/*
 * Keeps the players and the wager of a match, to tell whether each of them could pay it again.
 */
#include "game/data/RematchData.h"

#include "engine/text/Log.h"

#include <algorithm>
#include <utility>

void RematchData::SetRematchData(const std::vector<SimplePlayerInfo>& currentPlayers, int currentWager) {
    Log::Info("SetRematchData with parameters {} {}", currentPlayers.size(), currentWager);
    players = currentPlayers;
    wager = currentWager;
}

bool RematchData::AllPlayersHasEnoughChips() {
    const auto canPay = [this](const SimplePlayerInfo& player) {
        return player.DominoChips() >= static_cast<std::uint64_t>(wager);
    };
    // The exchange empties the member first, so a second call looks at no players and gives true;
    // the wager stays.
    const bool canAllPay = std::ranges::all_of(std::exchange(players, {}), canPay);
    Log::Info("AllPlayersHasEnoughChips {}", canAllPay);
    return canAllPay;
}
