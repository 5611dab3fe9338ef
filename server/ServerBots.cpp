/*
 * Derives a fixed cast of computer players from their places in one table, so that their accounts
 * come out the same after a restart. All builds them once and brings their leaderboard day up to
 * the present at each call; ForTable picks from them. Chance plays a part only in ForTable: the
 * other numbers come from Luck, which repeats itself for the same bot, day and limit.
 */
#include "server/ServerBots.h"

#include "engine/scene/Random.h"
#include "server/GameRooms.h"
#include "server/ServerTime.h"

#include <algorithm>
#include <cmath>
#include <string_view>

namespace {

struct Bot {
    std::string_view firstName;
    std::string_view avatar;
    std::string_view country;
};
// From the richest to the newest.
constexpr Bot bots[] = {
    {"Concepción", "curls", "CU"}, {"Arjun", "turban", "IN"},    {"Marisol", "flower", "MX"},
    {"Tiago", "captain", "BR"},    {"Élodie", "beret", "FR"},    {"Ernesto", "hat", "DO"},
    {"Ngozi", "scarf", "NG"},      {"Giulia", "glasses", "IT"},  {"Luis", "hat", "CU"},
    {"Rosa", "flower", "DO"},      {"Greta", "beret", "DE"},     {"João Pedro", "cap", "BR"},
    {"Aiko", "headphones", "JP"},  {"Pablo", "captain", "PR"},   {"Magnus", "beard", "NO"},
    {"Yolanda", "curls", "CO"},    {"Kwame", "bow-tie", "GH"},   {"Celeste", "flower", "MX"},
    {"Henri", "chef", "FR"},       {"Simran", "scarf", "IN"},    {"Otis", "cap", "US"},
    {"Katya", "headphones", "UA"}, {"Raúl", "beard", "AR"},      {"Beatriz", "glasses", "PT"},
    {"Olive", "scarf", "US"},      {"Amara", "curls", "NG"},     {"Harjit", "turban", "CA"},
    {"Ines", "braids", "PT"},      {"Domingo", "hat", "PR"},     {"Lena", "beret", "AT"},
    {"Elena", "glasses", "ES"},    {"Mateus", "cap", "BR"},      {"Noor", "scarf", "PK"},
    {"Stavros", "captain", "GR"},  {"Maeve", "braids", "IE"},    {"Farid", "bow-tie", "MA"},
    {"Camila", "flower", "CL"},    {"Jonas", "beard", "DK"},     {"Thandi", "curls", "ZA"},
    {"Emilio", "chef", "ES"},      {"Nuno", "bow-tie", "BR"},    {"Sofie", "headphones", "NL"},
    {"Quinn", "beret", "CA"},      {"Wanjiru", "braids", "KE"},  {"Bruno", "cap", "BR"},
    {"Oskar", "beard", "SE"},      {"Lupita", "flower", "MX"},   {"Gurpreet", "turban", "GB"},
    {"Dario", "chef", "IT"},       {"Hugo", "captain", "PT"},    {"Zofia", "glasses", "PL"},
    {"Marcus", "bow-tie", "JM"},   {"Ximena", "braids", "PE"},   {"Teodoro", "hat", "PH"},
    {"Anouk", "beret", "BE"},      {"Desta", "curls", "ET"},     {"Rafael", "cap", "VE"},
    {"Mirela", "scarf", "RO"},     {"Søren", "beard", "DK"},     {"Paloma", "headphones", "ES"},
    {"Vikram", "turban", "IN"},    {"Dolores", "glasses", "AR"}, {"Kofi", "captain", "GH"},
    {"Luana", "flower", "BR"},     {"Benoît", "chef", "CA"},     {"Hana", "braids", "CZ"},
    {"Isidro", "hat", "MX"},       {"Roxanne", "beret", "US"},   {"Tomé", "bow-tie", "AO"},
    {"Aylin", "scarf", "TR"},      {"Ramón", "cap", "DO"},       {"Freya", "headphones", "GB"},
};

// A number that differs from bot to bot and from day to day, below a limit.
std::int64_t Luck(std::size_t bot, std::int64_t day, std::int64_t limit) {
    // The products bind before the ^. With bot + 1 the first bot does not get a product of 0, and
    // unsigned numbers may wrap around.
    const std::uint64_t mixed =
        (bot + 1) * 0x9E3779B97F4A7C15u ^ static_cast<std::uint64_t>(day) * 0xC2B2AE3D27D4EB4Fu;
    // The upper 31 bits are brought into 0 to limit - 1, so limit has to be above 0.
    return static_cast<std::int64_t>((mixed >> 33) % static_cast<std::uint64_t>(limit));
}

// Luck gets small fixed numbers here instead of a day, so the account does not depend on the date.
// The id is made of the first name: two bots of one name would share it.
PlayerAccount MakeAccount(std::size_t bot) {
    constexpr double richest = 184'000, poorest = 350;
    const double way = static_cast<double>(bot) / static_cast<double>(std::size(bots) - 1);
    PlayerAccount account;
    account.firstName = bots[bot].firstName;
    account.id = "bot-" + account.firstName;
    account.avatar = bots[bot].avatar;
    account.country = bots[bot].country;
    // Falls by the same factor from bot to bot: 184,000 for the first, 350 for the last, about
    // 8,020 halfway. The last digit is made 0.
    account.chips = std::llround(richest * std::pow(poorest / richest, way)) / 10 * 10;
    account.xp = account.chips * (20 + Luck(bot, 0, 30)) / 10;
    const std::int64_t games = account.xp / 70 + 3;
    // Wins are 44.0 to 63.9 percent of the games and forfeits 0 to 3.9, so what is left for losses
    // cannot be negative.
    account.wins = static_cast<int>(games * (440 + Luck(bot, 1, 200)) / 1000);
    account.forfeits = static_cast<int>(games * Luck(bot, 2, 40) / 1000);
    account.losses = static_cast<int>(games) - account.wins - account.forfeits;
    account.goldBones = 5 + 3 * account.Level() + Luck(bot, 3, 40);
    account.isTutorialPassed = true;
    return account;
}

// What he has played since midnight: a match every half to four hours, fewer if he has hardly played yet, in
// the best room that is open to him. He stakes a hundredth of his chips at most, so that he never wins more
// in a day than he owns.
PlayerDay DaySoFar(std::size_t bot, const PlayerAccount& account) {
    const std::int64_t now = ServerTime::SecondsInNewYork();
    PlayerDay day{.day = now / ServerTime::secondsOfDay};
    const std::int64_t most = account.Games() / 10 + 1;
    const std::int64_t pause = std::max(1800 + Luck(bot, day.day, 12600), ServerTime::secondsOfDay / most);
    // The shift by Luck is shorter than a pause, so the day begins with no games. At six in the
    // morning, with a pause of 7200 and a shift of 3000, it is (21600 + 3000) / 7200 = 3 games.
    const std::int64_t games = (now % ServerTime::secondsOfDay + Luck(bot, day.day + 1, pause)) / pause;
    // Adding 50 rounds to the nearest: 3 games at 50 percent give (150 + 50) / 100 = 2 wins, and 1
    // loss.
    day.wins = static_cast<int>((games * (40 + Luck(bot, day.day + 2, 30)) + 50) / 100);
    day.losses = static_cast<int>(games) - day.wins;
    day.rounds = 2 * static_cast<int>(games);
    int prize = 0;
    for (const GameRoom& room : GameRoom::All()) {
        // With 8,020 chips he may stake up to 80. If no room for two is open, the prize stays 0.
        const bool isOpen = account.Level() >= room.level && account.chips >= 100 * room.wager;
        if (isOpen && room.players == 2) prize = std::max(prize, room.Prize());
    }
    day.chipsWon = day.wins * prize;
    return day;
}

}

const std::vector<PlayerAccount>& ServerBots::All() {
    static std::vector<PlayerAccount> accounts = [] {
        std::vector<PlayerAccount> made;
        for (std::size_t bot = 0; bot < std::size(bots); ++bot) made.push_back(MakeAccount(bot));
        return made;
    }();
    // Written into the same accounts at each call. The vector keeps its size, so pointers to them
    // stay valid.
    for (std::size_t bot = 0; bot < accounts.size(); ++bot) {
        accounts[bot].lastLeadersDay = DaySoFar(bot, accounts[bot]);
    }
    return accounts;
}

std::vector<const PlayerAccount*> ServerBots::ForTable(std::vector<std::string> portraits) {
    std::vector<const PlayerAccount*> bots;
    for (const PlayerAccount& bot : All()) bots.push_back(&bot);
    // Has to come before the sifting, so that chance decides which bot of a portrait stays.
    Random::Shuffle(bots);
    std::erase_if(bots, [&](const PlayerAccount* bot) {
        const bool isTaken = std::ranges::find(portraits, bot->avatar) != portraits.end();
        // Whoever stays adds his portrait, so that the next bot with it is dropped. The list is
        // the function's own copy.
        if (!isTaken) portraits.push_back(bot->avatar);
        return isTaken;
    });
    return bots;
}
