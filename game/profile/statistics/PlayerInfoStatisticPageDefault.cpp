/*
 * Fills the page with numbers from the user's, the player's and the settings data. The base class
 * calls Init a moment after the page is enabled, and from there each part writes its own texts.
 * The rings and the tile skins fill their own blocks.
 */
#include "game/profile/statistics/PlayerInfoStatisticPageDefault.h"

#include "game/data/SettingsData.h"
#include "game/data/player/UserData.h"
#include "game/profile/AvatarInfo.h"
#include "game/profile/PlayerInfoStatisticElement.h"
#include "game/profile/items/PlayerInfoBonesBlock.h"
#include "game/profile/items/PlayerInfoRingsBlock.h"
#include "game/profile/statistics/ProfileStats.h"

#include <algorithm>

void PlayerInfoStatisticPageDefault::Fields(FieldList& f) {
    f("totalGame", totalGame);
    f("winRate", winRate);
    f("winCount", winCount);
    f("loseCount", loseCount);
    f("forfeitCount", forfeitCount);
    f("rings", rings);
    f("bones", bones);
    f("itemCount", itemCount);
    f("achievementCount", achievementCount);
}

void PlayerInfoStatisticPageDefault::Init() {
    ShowGames();
    rings->Init();
    bones->Init();
    ShowCollection();
    ShowAchievements();
}

void PlayerInfoStatisticPageDefault::ShowGames() {
    const GamesInfo& games = dataService->User().gamesAmount;
    // Each of the three gets the total along with its own number, as the whole that it is a part
    // of.
    winCount->Init(games.total, games.wins);
    loseCount->Init(games.total, games.losses);
    forfeitCount->Init(games.total, games.forfeits);
    totalGame->Print("{}", games.total);
    winRate->text = WinRateStat::Of(games);
}

// Phrases, portraits and tile skins.
void PlayerInfoStatisticPageDefault::ShowCollection() {
    const PlayerData& player = dataService->Player();
    // His own photo may be among his portraits but doesn't count: 3 phrases, 2 tile skins and 4
    // portraits with "own" among them make 3 + 2 + 3 = 8.
    const auto isCollected = [](const PlayerAvatarsData& avatar) { return avatar._id != OwnAvatarId; };
    const std::size_t owned = player.chatpacks.size() + player.bones.size() +
                              static_cast<std::size_t>(std::ranges::count_if(player.avatars, isCollected));
    // What there is to collect comes from three lists, whether he owns it or not.
    const std::size_t all = dataService->Settings().ChatPack.ChatPackList.size() +
                            BoneSkinInfo::I->Bones().size() + AvatarInfo::I->avatars.size();
    itemCount->Print("{} / {}", owned, all);
}

void PlayerInfoStatisticPageDefault::ShowAchievements() {
    const auto& achievements = dataService->User().achievements;
    // An entry with 0 counts only towards the whole: values of 0, 1 and 3 are printed as "2 / 3".
    const auto isReached = [](const auto& achievement) { return achievement.second > 0; };
    achievementCount->Print("{} / {}", std::ranges::count_if(achievements, isReached), achievements.size());
}
