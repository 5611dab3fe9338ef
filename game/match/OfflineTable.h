#pragma once
#include "game/data/player/ProfileInfoServer.h"
#include "game/table/SimplePlayerInfo.h"

#include <vector>

class IDataService;

// Begins a match: seats the player and after him the bots, with the profiles that they show, and deals. Block
// has no boneyard.
void SeatOfflineTable(IDataService& dataService, std::vector<SimplePlayerInfo> bots,
                      std::vector<ProfileInfoServer> profiles);
// With the game's own bots on the other seats of the room, where no server has chosen any.
void SeatLocalBots(IDataService& dataService);
