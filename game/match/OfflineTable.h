#pragma once
#include "game/data/ProfileInfoServer.h"
#include "game/table/SimplePlayerInfo.h"

#include <vector>

class IDataService;

// Seats the player and after him the bots, with the profiles that they show, and deals. Block has no
// boneyard.
void SeatOfflineTable(IDataService& dataService, std::vector<SimplePlayerInfo> bots,
                      std::vector<ProfileInfoServer> profiles);
