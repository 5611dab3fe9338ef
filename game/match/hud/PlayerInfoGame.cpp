#include "game/match/hud/PlayerInfoGame.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/core/Services.h"
#include "game/data/AmountHelper.h"
#include "game/data/IDataService.h"
#include "game/data/PlayerData.h"
#include "game/data/ProfileInfoServer.h"
#include "game/data/SettingsData.h"
#include "game/data/UserData.h"

#include <algorithm>

Text& PlayerInfoGame::Value(std::string_view line) const {
    return *Object().Find(line)->Find("value")->Get<Text>();
}

void PlayerInfoGame::Init(const ProfileInfoServer& profile) {
    const int longest = Services::Get<IDataService>()->Settings().GameplayConstants.MaxNameLength;
    Object().Find("who")->Get<Text>()->text =
        PlayerData::FullName(profile.firstName, profile.lastName, static_cast<std::size_t>(longest));
    const GamesInfo& games = profile.gamesAmount;
    Value("games").Print("{}", games.total);
    Value("wins").Print("{:.1f}%", games.wins * 100.0 / std::max(games.total, 1));
    Value("chips").text = AmountHelper::GetFullText(profile.dominoChipsAmount);
    Value("bones").text = AmountHelper::GetFullText(profile.goldBonesAmount);
}

void PlayerInfoGame::ShowOwnProfile() {
    IDataService& data = *Services::Get<IDataService>();
    ProfileInfoServer own;
    own.firstName = data.Player().firstName;
    own.lastName = data.Player().lastName;
    own.gamesAmount = data.User().gamesAmount;
    own.dominoChipsAmount = data.User().dominoChipsAmount;
    own.goldBonesAmount = data.User().GoldBonesAmount();
    Init(own);
}
