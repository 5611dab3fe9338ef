/*
 * Fills the match data for a game against bots and deals the tiles. SeatLocalBots makes up the
 * opponents and their profiles from a small cast, then hands them to SeatOfflineTable, which puts
 * the player in front and deals. Players and profiles are parallel lists by seat, with the player
 * at 0.
 */
#include "game/match/OfflineTable.h"

#include "engine/scene/Random.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/profile/AvatarInfo.h"
#include "game/table/MatchData.h"
#include "game/ui/texts/LocalizationHelper.h"

#include <array>
#include <fmt/format.h>
#include <string_view>
#include <utility>

namespace {

// An empty id would be nobody's, and nobody can win.
const std::string unregistered = "player";

// Who joins where one robot does not fill the table.
struct Regular {
    std::string_view name;
    // Also tells which guest looks like the player and has to stay away.
    std::string_view avatar;
};
constexpr std::array regulars = {
    Regular{"Rosa", "flower"}, Regular{"Bruno", "cap"},   Regular{"Ines", "braids"},
    Regular{"Jonas", "beard"}, Regular{"Olive", "scarf"}, Regular{"Hugo", "captain"},
};

// The player as the table sees him. Without AvatarInfo the avatar keeps its default.
SimplePlayerInfo Me(IDataService& dataService) {
    const PlayerData& player = dataService.Player();
    SimplePlayerInfo me;
    const std::string& id = dataService.User().userId;
    me.Init(id.empty() ? unregistered : id, player.firstName, player.lastName);
    me.level = player.Level();
    me.SetDominoChips(dataService.User().dominoChipsAmount);
    if (AvatarInfo::I) me.avatarId = AvatarInfo::I->GetUserAvatarId();
    return me;
}

}

void SeatOfflineTable(IDataService& dataService, std::vector<SimplePlayerInfo> bots,
                      std::vector<ProfileInfoServer> profiles) {
    MatchData& match = dataService.Match();
    OfflineRoomData& room = dataService.OfflineRoom();
    // Has to come first, as the lines below fill what it empties.
    match.Reset();
    match.players = std::move(bots);
    // The bots move up by one, so the bot with index 1 is at position 1.
    match.players.insert(match.players.begin(), Me(dataService));
    match.myPlayerIndex = 0;
    match.isNew = true;
    // Deals to the players in the list, so all of them must be seated by now.
    match.GenerateRandomBonesForPlayers(dataService.Settings().GameplayConstants);
    if (room.DominoType() == DominoMatchType::Block) match.boneyard.clear();

    // Taken after the deal, so the room's list has whatever the deal has changed in the players.
    room.offlinePlayers = match.players;
    room.offlineUserBlocks = std::move(profiles);
    // An empty profile keeps the lists in step: for two bots, {bot1, bot2} becomes {empty, bot1,
    // bot2}, beside {me, bot1, bot2}.
    room.offlineUserBlocks.emplace(room.offlineUserBlocks.begin()); // the player's own is known
}

void SeatLocalBots(IDataService& dataService) {
    const OfflineRoomData& room = dataService.OfflineRoom();
    std::vector<Regular> guests(regulars.begin(), regulars.end());
    Random::Shuffle(guests);
    // Takes out one guest at most, as the avatars differ. At least five stay.
    std::erase_if(guests, [](const Regular& guest) {
        return AvatarInfo::I && guest.avatar == AvatarInfo::I->GetUserAvatarId();
    });

    std::vector<SimplePlayerInfo> bots;
    std::vector<ProfileInfoServer> profiles;
    // Seat 0 is the player's, so the guest at 0 is left over. With five guests the last index is
    // 4, which is enough for five players; beyond that, at() throws.
    for (int seat = 1; seat < room.PlayersMin(); ++seat) {
        SimplePlayerInfo& bot = bots.emplace_back();
        const Regular& guest = guests.at(static_cast<std::size_t>(seat));
        // A single opponent is named after the difficulty and gets no avatar from the cast.
        const bool isOnly = room.PlayersMin() == 2;
        bot.Init(fmt::format("bot{}", seat),
                 isOnly ? LocalizationHelper::GetLocalizedAiName(room.Difficulty) : guest.name, "");
        if (!isOnly) bot.avatarId = guest.avatar;
        bot.index = seat;
        bot.isRobot = true;
        ProfileInfoServer& profile = profiles.emplace_back();
        profile.userId = bot.Id;
        profile.firstName = bot.FirstName();
    }
    SeatOfflineTable(dataService, std::move(bots), std::move(profiles));
}
