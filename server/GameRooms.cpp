/*
 * Spreads a list of themes into rooms for two and for four, adds the tournaments, and works out
 * what a room pays its winner. The list is built once, at the first call of All(), and does not
 * change afterwards, so Find can hand out pointers into it. A table finds its room that way, by
 * the template id in its state.
 */
#include "server/GameRooms.h"

#include <algorithm>
#include <cmath>

namespace {

struct Theme {
    std::string_view name;
    std::string_view forTwo;
    std::string_view forFour;
    std::string_view ring;
    int wager;
    int pointsToWin;
    int level;
};
constexpr Theme themes[] = {
    {"Zezeda Rirav", "zezeda-rirav-2", "zezeda-rirav-4", "zezeda-rirav", 0, 50, 0},
    {"Zozudo Ruvizi", GameRoom::ofNewPlayers, "5e78ecf7ff6a7156cb891af4", "57a0b7c8f12577ecc90eb026", 100,
     100, 0},
    {"Rock 'n' Roll", "5773fe2ebad217f2095a7053", "rock-n-roll-4", "rock-n-roll", 250, 100, 2},
    {"Sports Bar", "sports-bar-2", "sports-bar-4", "sports-bar", 500, 100, 5},
    {"Night Club", "night-club-2", "night-club-4", "night-club", 1000, 100, 7},
    {"Hawaii", "hawaii-2", "hawaii-4", "hawaii", 2500, 100, 10},
    {"Private Jet", "private-jet-2", "private-jet-4", "private-jet", 5000, 150, 15},
    {"Regalis", "regalis-2", "regalis-4", "regalis", 10000, 150, 18},
    {"Treasure Cave", "treasure-cave-2", "treasure-cave-4", "treasure-cave", 25000, 150, 21},
    {"Cyber Arena", "cyber-arena-2", "cyber-arena-4", "cyber-arena", 50000, 150, 24},
    {"Private Library", "private-library-2", "private-library-4", "private-library", 100000, 150, 26},
    {"The Vault", "the-vault-2", "the-vault-4", "the-vault", 250000, 150, 28},
    {"Under the Sea", "under-the-sea-2", "under-the-sea-4", "under-the-sea", 500000, 200, 30},
    {"VIP Club", "vip-club-2", "vip-club-4", "vip-club", 1000000, 200, 0},
    {"Monte Carlo Retreat", "monte-carlo-2", "monte-carlo-4", "monte-carlo", 2500000, 200, 32},
    {"Arabian Night", "arabian-night-2", "arabian-night-4", "arabian-night", 5000000, 200, 34},
};

constexpr GameRoom tournaments[] = {
    {"sports-bar-8", "Sports Bar", "", 8, 500, 50, 0, true},
    {"arabian-night-8", "Arabian Night", "", 8, 2500, 100, 0, true},
    {"regalis-8", "Regalis", "", 8, 10000, 100, 0, true},
};

std::vector<GameRoom> MakeRooms() {
    std::vector<GameRoom> rooms;
    for (const Theme& theme : themes) {
        rooms.push_back(
            {theme.forTwo, theme.name, theme.ring, 2, theme.wager, theme.pointsToWin, theme.level});
        // Both sizes of a theme share its ring, wager, goal and level; template and number of
        // players set them apart.
        rooms.push_back(
            {theme.forFour, theme.name, theme.ring, 4, theme.wager, theme.pointsToWin, theme.level});
    }
    // The 16 themes have given 32 rooms by now, and the three tournaments make it 35.
    rooms.insert(rooms.end(), std::begin(tournaments), std::end(tournaments));
    return rooms;
}

}

// Counted for each player, not for the room: 25 where the wager is 0, 90 for a wager of 100, and
// the full 500 in the first tournament.
double GameRoom::PrizeMultiplier() const {
    constexpr double freePrize = 25;
    if (isTournament) return wager;
    return wager == 0 ? freePrize : wager * 0.9;
}

// With a wager of 100, a room for two pays 90 * 2 = 180. The free room for four pays 25 * 4 = 100,
// and the tournament with a wager of 500 pays 500 * 8 = 4000. A fraction is rounded up.
int GameRoom::Prize() const {
    return static_cast<int>(std::ceil(PrizeMultiplier() * players));
}

const std::vector<GameRoom>& GameRoom::All() {
    static const std::vector<GameRoom> rooms = MakeRooms();
    return rooms;
}

// Gives the first match, so template ids have to be unique. GameTable dereferences the answer
// without asking, so an id that a kept table names has to stay in the lists.
const GameRoom* GameRoom::Find(std::string_view templateId) {
    const auto room = std::ranges::find(All(), templateId, &GameRoom::templateId);
    return room == All().end() ? nullptr : &*room;
}
