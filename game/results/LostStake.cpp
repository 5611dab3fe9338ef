/*
 * Reads the stake from the room or, offline, from the bet, and caps the leaver's share by it.
 */
#include "game/results/LostStake.h"

#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/table/MatchData.h"

#include <algorithm>

int LostStake::Chips(IDataService& data) {
    if (data.Match().IsNetworkGame) return data.Room().wager;
    return data.OfflineRoom().offlineRoomId.empty() ? 0 : data.OfflineRoom().Bet;
}

int LostStake::ChipsForLeaver(IDataService& data) {
    const RemoteConfigData& config = data.RemoteConfig();
    const bool isLow = data.Room().SceneType < SceneType::SportsBar;
    // With 300 configured and a stake of 500 the half decides: 250. The division rounds down, so a
    // stake of 1 gives 0.
    return std::min(isLow ? config.LeaverRewardLow() : config.LeaverRewardHigh(), Chips(data) / 2);
}
