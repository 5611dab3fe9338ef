/*
 * Turns the server's reply about an offline room into seated bots. TryParse reads the list of
 * bots, refuses the whole reply if the list or one of its bots does not fit, and then builds two
 * lists in the same order: one for the seats, one for the profiles. Both go to SeatOfflineTable in
 * one call, after the room's id has been stored. Nothing is written to the data service before the
 * checks have passed, so a refused reply leaves it as it was.
 */
#include "game/match/StartRoomHttpStringParser.h"

#include "engine/scene/Random.h"
#include "engine/text/Json.h"
#include "game/data/IDataService.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/OfflineTable.h"

#include <algorithm>

namespace {

constexpr const char* botRing = "57a0b7c8f12577ecc90eb026";
constexpr const char* botTileSkin = "57358d5dd33b868bc1134658";
constexpr std::size_t mostBots = 3;

// What each bot has to come with.
constexpr const char* needed[] = {"Id",       "firstName",    "lastName",    "index",
                                  "avatarId", "avatarUrl",    "dominoChips", "level",
                                  "isBot",    "activeAvatar", "country"};

bool IsComplete(const Json& bot) {
    return std::ranges::all_of(needed, [&](const char* name) { return bot.Has(name); });
}

// A negative count becomes 0 before the cast; otherwise -1 would turn into 18446744073709551615
// chips.
std::uint64_t ChipsOf(const Json& bot) {
    return static_cast<std::uint64_t>(std::max<std::int64_t>(0, bot["dominoChips"].Whole()));
}

// So that a bot looks like somebody who has played.
GamesInfo MakeUpGames() {
    GamesInfo games;
    games.total = Random::Range(10, 30);
    // This only sets a limit for the wins and is not stored. With 20 games and 5 here, the wins
    // come from a range up to 15. If they are 9, the losses come from a range up to 11, and with 8
    // of those the forfeits get the remaining 3. So the three parts add up to the total.
    const int lost = Random::Range(0, games.total - 1);
    games.wins = Random::Range(0, games.total - lost);
    games.losses = Random::Range(0, games.total - games.wins);
    games.forfeits = games.total - games.wins - games.losses;
    return games;
}

SimplePlayerInfo PlayerOf(const Json& bot) {
    SimplePlayerInfo player;
    player.Init(bot["Id"].Text(), bot["firstName"].Text(), bot["lastName"].Text());
    player.index = static_cast<int>(bot["index"].Whole());
    player.avatarId = bot["avatarId"].Text();
    player.avatarUrl = bot["avatarUrl"].Text();
    player.SetDominoChips(ChipsOf(bot));
    player.level = static_cast<int>(bot["level"].Whole());
    player.isRobot = bot["isBot"].Truth();
    return player;
}

// What is shown when the player taps the bot.
ProfileInfoServer ProfileOf(const Json& bot, const GamesInfo& games) {
    ProfileInfoServer profile;
    profile.userId = bot["Id"].Text();
    profile.firstName = bot["firstName"].Text();
    profile.lastName = bot["lastName"].Text();
    const Json& avatar = bot["activeAvatar"];
    profile.avatars = {{avatar["_id"].Text(), avatar["url"].Text(), true}};
    profile.avatarUrl = bot["avatarUrl"].Text();
    profile.dominoChipsAmount = ChipsOf(bot);
    profile.level = static_cast<int>(bot["level"].Whole());
    profile.bones = {""};
    profile.country = bot["country"].Text();
    profile.goldBonesAmount = Random::Range(0, 20);
    profile.tokens = Random::Range(0, 20);
    profile.activeCharm.id = botRing;
    profile.gamesAmount = games;
    profile.chatpacks = {""};
    profile.activeBone = botTileSkin;
    return profile;
}

}

bool StartRoomHttpStringParser::TryParse(std::string_view response) {
    const Json reply = Json::Parse(response);
    const std::vector<Json>& bots = reply["players"].Elements();
    // One bot without a needed name refuses them all, so no table is seated with only some of its
    // bots.
    if (bots.empty() || bots.size() > mostBots || !std::ranges::all_of(bots, IsComplete)) return false;

    std::vector<SimplePlayerInfo> players;
    std::vector<ProfileInfoServer> profiles;
    for (const Json& bot : bots) {
        const GamesInfo games = MakeUpGames();
        players.push_back(PlayerOf(bot));
        profiles.push_back(ProfileOf(bot, games));
    }
    dataService.OfflineRoom().offlineRoomId = reply["roomId"].Text();
    SeatOfflineTable(dataService, std::move(players), std::move(profiles));
    return true;
}
