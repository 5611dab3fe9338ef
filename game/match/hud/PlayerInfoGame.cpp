/*
 * Fills the panel that shows one player's profile: name, flag, ring, money, games, collection and
 * achievements. Init takes a profile structure, and ShowOwnProfile builds the same structure from
 * local data and passes it through Init, so that both come out alike. Init does not touch the
 * achievements; they reach ShowAchieved from two separate sources. Init also notes whether the
 * profile is the user's own, and later currency updates depend on that.
 */
#include "game/match/hud/PlayerInfoGame.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/ProfileInfoServer.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/profile/AvatarInfo.h"
#include "game/profile/CountryCodes.h"
#include "game/profile/PlayerInfoStatisticElement.h"
#include "game/profile/RingInfo.h"
#include "game/scenery/BoneSkinInfo.h"
#include "game/services/Services.h"

#include <algorithm>

void PlayerInfoGame::Fields(FieldList& f) {
    f("totalGame", totalGame);
    f("winRate", winRate);
    f("ring", ring);
    f("winCount", winCount);
    f("loseCount", loseCount);
    f("forfeitCount", forfeitCount);
    f("chipsAmount", chipsAmount);
    f("goldBonesAmount", goldBonesAmount);
    f("country", country);
    f("playerName", playerName);
    f("itemsCount", itemsCount);
    f("achievementsCount", achievementsCount);
}

void PlayerInfoGame::Enabled() {
    // The amounts are also refreshed at once, since a change while the panel was not enabled would
    // have gone unheard. Before the first Init this does nothing, as isPlayer is still false.
    Services::Get<NetworkService>()->OnProfileInfoUpdate.AddForNow(this, &PlayerInfoGame::UpdateCurrencyInfo);
    UpdateCurrencyInfo();
}

void PlayerInfoGame::Init(const ProfileInfoServer& profile) {
    IDataService& data = *Services::Get<IDataService>();
    isPlayer = profile.userId == data.User().userId;
    const int longest = data.Settings().GameplayConstants.MaxNameLength;
    playerName->text =
        PlayerData::FullName(profile.firstName, profile.lastName, static_cast<std::size_t>(longest));
    ShowGames(profile.gamesAmount);
    ShowCollection(profile);
    chipsAmount->text = AmountHelper::GetFullText(profile.dominoChipsAmount);
    goldBonesAmount->text = AmountHelper::GetFullText(profile.goldBonesAmount);

    const Ref<MainManager> hub = MainManager::I;
    // Flag and ring are optional: without a country, a code holder or a known ring the image is
    // switched off, so no picture of an earlier profile stays in view.
    const bool hasFlag = !profile.country.empty() && hub && hub->countryCodesHolder;
    country->Object().SetActive(hasFlag);
    if (hasFlag) country->picture = hub->countryCodesHolder->GetFlag(profile.country);
    const RingData* shown = RingInfo::I ? RingInfo::I->GetRing(profile.activeCharm.id) : nullptr;
    ring->Object().SetActive(shown);
    if (shown) ring->picture = shown->sprite;
}

void PlayerInfoGame::ShowGames(const GamesInfo& games) {
    winCount->Init(games.total, games.wins);
    loseCount->Init(games.total, games.losses);
    forfeitCount->Init(games.total, games.forfeits);
    totalGame->Print("{}", games.total);
    // The divisor is at least 1, so a newcomer gets 0.0% and no division by zero; 7 wins of 12
    // give 58.3%.
    winRate->Print("{:.1f}%", games.wins * 100.0 / std::max(games.total, 1));
}

// What he owns of all that there is: phrases, portraits and looks of the tiles.
void PlayerInfoGame::ShowCollection(const ProfileInfoServer& profile) {
    const std::size_t owned = profile.chatpacks.size() + profile.avatars.size() + profile.bones.size();
    std::size_t available = Services::Get<IDataService>()->Settings().ChatPack.ChatPackList.size();
    // Without its holder a kind adds nothing to the total.
    if (AvatarInfo::I) available += AvatarInfo::I->avatars.size();
    if (BoneSkinInfo::I) available += BoneSkinInfo::I->Bones().size();
    itemsCount->Print("{} / {}", owned, available);
}

void PlayerInfoGame::ShowAchievements(const Json& achievements) {
    const auto& all = achievements.Members();
    // Every member counts towards the total, but only those above zero as reached: values of 2, 0
    // and 1 give 2 / 3.
    ShowAchieved(std::ranges::count_if(all, [](const auto& one) { return one.value.Whole() > 0; }),
                 all.size());
}

void PlayerInfoGame::ShowAchieved(std::ptrdiff_t reached, std::size_t all) {
    // With no achievements at all the text is hidden rather than left at 0 / 0.
    achievementsCount->Object().SetActive(all > 0);
    achievementsCount->Print("{} / {}", reached, all);
}

void PlayerInfoGame::ShowOwnProfile() {
    IDataService& data = *Services::Get<IDataService>();
    ProfileInfoServer own;
    // The user's own id makes Init set isPlayer, which lets UpdateCurrencyInfo work from then on.
    own.userId = data.User().userId;
    own.firstName = data.Player().firstName;
    own.lastName = data.Player().lastName;
    own.gamesAmount = data.User().gamesAmount;
    own.dominoChipsAmount = data.User().dominoChipsAmount;
    own.goldBonesAmount = data.User().GoldBonesAmount();
    own.chatpacks = data.Player().chatpacks;
    own.avatars = data.Player().avatars;
    own.bones = data.Player().bones;
    own.country = data.User().country;
    own.activeCharm = data.Player().activeCharm;
    Init(own);
    // These counts are held as pairs and not as Json, so ShowAchievements cannot take them.
    const auto& achievements = data.User().achievements;
    ShowAchieved(std::ranges::count_if(achievements, [](const auto& one) { return one.second > 0; }),
                 achievements.size());
}

void PlayerInfoGame::UpdateCurrencyInfo() {
    // While another's profile is shown, an update of the user's own money must not overwrite his
    // amounts.
    if (!isPlayer) return;
    const UserData& user = Services::Get<IDataService>()->User();
    chipsAmount->text = AmountHelper::GetFullText(user.dominoChipsAmount);
    goldBonesAmount->text = AmountHelper::GetFullText(user.GoldBonesAmount());
}
