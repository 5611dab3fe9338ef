#pragma once
#include "server/PlayerAccount.h"

#include <vector>

// The server's own players, who take free seats. Each has an account like everybody.
namespace ServerBots {

const std::vector<PlayerAccount>& All();
std::vector<const PlayerAccount*> Shuffled();

}
