#include "server/ServerBots.h"

#include "engine/scene/Random.h"

#include <algorithm>
#include <string_view>

namespace {

struct Bot {
    std::string_view firstName;
    std::string_view avatar;
    std::string_view country;
    std::int64_t chips;
    std::int64_t xp;
    int wins;
    int losses;
};
constexpr Bot bots[] = {
    {"Amara", "curls", "NG", 5200, 1900, 31, 28},      {"Bruno", "cap", "BR", 900, 650, 9, 14},
    {"Celeste", "flower", "MX", 12400, 8800, 97, 80},  {"Dario", "chef", "IT", 700, 300, 4, 6},
    {"Elena", "glasses", "ES", 3100, 2600, 42, 39},    {"Farid", "bow-tie", "MA", 1800, 1200, 18, 21},
    {"Greta", "beret", "DE", 26000, 15500, 160, 131},  {"Hugo", "captain", "PT", 650, 150, 2, 3},
    {"Ines", "braids", "PT", 4400, 3300, 50, 47},      {"Jonas", "beard", "DK", 1500, 900, 13, 15},
    {"Katya", "headphones", "UA", 8100, 5400, 70, 66}, {"Luis", "hat", "CU", 47000, 30200, 240, 190},
    {"Maeve", "braids", "IE", 2200, 1500, 22, 24},     {"Nuno", "bow-tie", "BR", 1100, 700, 10, 12},
    {"Olive", "scarf", "US", 6300, 4100, 58, 51},      {"Pablo", "captain", "PR", 18800, 12000, 130, 118},
    {"Quinn", "beret", "CA", 950, 480, 7, 8},          {"Rosa", "flower", "DO", 33500, 21000, 201, 170},
};

}

const std::vector<PlayerAccount>& ServerBots::All() {
    static const std::vector<PlayerAccount> accounts = [] {
        std::vector<PlayerAccount> made;
        for (const Bot& bot : bots) {
            PlayerAccount& account = made.emplace_back();
            account.firstName = bot.firstName;
            account.id = "bot-" + account.firstName;
            account.avatar = bot.avatar;
            account.country = bot.country;
            account.chips = bot.chips;
            account.xp = bot.xp;
            account.wins = bot.wins;
            account.losses = bot.losses;
            account.isTutorialPassed = true;
        }
        return made;
    }();
    return accounts;
}

std::vector<const PlayerAccount*> ServerBots::ForTable(std::vector<std::string> portraits) {
    std::vector<const PlayerAccount*> bots;
    for (const PlayerAccount& bot : All()) bots.push_back(&bot);
    Random::Shuffle(bots);
    std::erase_if(bots, [&](const PlayerAccount* bot) {
        const bool isTaken = std::ranges::find(portraits, bot->avatar) != portraits.end();
        if (!isTaken) portraits.push_back(bot->avatar);
        return isTaken;
    });
    return bots;
}
