#pragma once
#include "server/PlayerAccount.h"

#include <vector>

// The server's own players, who take free seats. Each has an account like everybody.
namespace ServerBots {

const std::vector<PlayerAccount>& All();
// For the free seats of a table. Nobody there looks like another, or like one of these portraits.
std::vector<const PlayerAccount*> ForTable(std::vector<std::string> portraits);

}
