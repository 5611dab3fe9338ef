/*
 * Fills a table that is played without a server. SeatLocalBots makes the robots and their profiles
 * and hands both to SeatOfflineTable, which puts the player before them, deals, and leaves the
 * result in two records, the match's and the offline room's. Players and profiles are parallel
 * lists: the same position in both means the same seat.
 */
#include "game/table/OfflineTable.h"

#include "game/data/IDataService.h"
#include "game/data/OfflineRoomData.h"
#include "game/data/PlayerData.h"
#include "game/data/SettingsData.h"
#include "game/data/UserData.h"
#include "game/profile/AvatarInfo.h"
#include "game/table/MatchData.h"
#include "game/ui/texts/LocalizationHelper.h"

#include <fmt/format.h>
#include <utility>

namespace {

// An empty id would be nobody's, and nobody can win.
const std::string unregistered = "player";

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
    match.Reset();
    match.players = std::move(bots);
    // The robots move up by one, so that the bot made for seat 1 stands at position 1. The
    // player's own index stays 0, as myPlayerIndex says.
    match.players.insert(match.players.begin(), Me(dataService));
    match.myPlayerIndex = 0;
    match.isNew = true;
    match.GenerateRandomBonesForPlayers(dataService.Settings().GameplayConstants);
    if (room.DominoType() == DominoMatchType::Block) match.boneyard.clear();

    // Copied after the deal and not before, so that the room's record has the players as the deal
    // leaves them.
    room.offlinePlayers = match.players;
    room.offlineUserBlocks = std::move(profiles);
    room.offlineUserBlocks.emplace(room.offlineUserBlocks.begin()); // the player's own is known
}

void SeatLocalBots(IDataService& dataService) {
    const std::string name = LocalizationHelper::GetLocalizedAiName(dataService.OfflineRoom().Difficulty);
    std::vector<SimplePlayerInfo> bots;
    std::vector<ProfileInfoServer> profiles;
    // Seat 0 is the player's. With a PlayersMin() of 4 this makes bot1, bot2 and bot3; with 1 it
    // makes none.
    for (int seat = 1; seat < dataService.OfflineRoom().PlayersMin(); ++seat) {
        SimplePlayerInfo& bot = bots.emplace_back();
        bot.Init(fmt::format("bot{}", seat), name, "");
        bot.index = seat;
        bot.isRobot = true;
        ProfileInfoServer& profile = profiles.emplace_back();
        profile.userId = bot.Id;
        profile.firstName = bot.FirstName();
    }
    SeatOfflineTable(dataService, std::move(bots), std::move(profiles));
}
