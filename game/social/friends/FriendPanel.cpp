/*
 * Fills one row of the friends' list and leads from it to a challenge. Show keeps a copy of the
 * friend's status besides drawing it, and the challenge is later built from that copy. A press
 * goes first through a dialog and then through the choice of a room; only after that does
 * Challenge write the shared ChallengeData and send the request. A player who stops earlier has
 * changed nothing there.
 */
#include "game/social/friends/FriendPanel.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Text.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/AmountHelper.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/ChooseRoomData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/cards/MainMenuButtonScript.h"
#include "game/net/NetworkService.h"
#include "game/profile/AvatarImage.h"
#include "game/profile/CountryCodes.h"
#include "game/profile/LevelBadgeUI.h"
#include "game/profile/LevelInfo.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"
#include "game/ui/texts/LocalizationService.h"

#include <algorithm>

namespace {

constexpr int players = 2;
constexpr float secondsToAnswer = 30;

void Challenge(const FriendStatus& challenged, const std::string& name, const ChooseRoomData& room) {
    const Ref<IDataService> data = Services::Get<IDataService>();
    ChallengeData& challenge = data->Challenge();
    if (challenge.IsOpen()) return; // a friend has asked him in the same moment, and waits for his answer
    // Clears what an earlier challenge left, since the lines below set only some of the fields.
    challenge.Reset();
    challenge.templateId = room.TemplateId();
    // The player himself is the challenger. This also makes a delayed answer to a friend's earlier
    // challenge fail its comparison in ChallengeFriendCall.
    challenge.challengerId = data->User().userId;
    challenge.challengedName = name;
    challenge.avatarId = challenged.avatarId;
    challenge.avatarUrl = challenged.avatarUrl;
    challenge.timer = secondsToAnswer;
    // Sent after the record is filled, so that whatever reacts to the request finds the new
    // opponent in it.
    Services::Get<NetworkService>()->ChallengeFriend(room.TemplateId(), challenged._id, challenged._key,
                                                     name);
    AnalyticsManager::FriendsChallengeSendEvent();
    MainMenuManager::I->menuHistory->Back();
}

}

void FriendPanel::Fields(FieldList& f) {
    f("playerName", playerName);
    f("avatar", avatar);
    f("playerCircle", playerCircle);
    f("onlineText", onlineText);
    f("friendCountry", friendCountry);
    f("countryHolder", countryHolder);
    f("levelBadge", levelBadge);
    f("levelName", levelName);
    f("dominoChips", dominoChips);
    f("goldBones", goldBones);
    f.Action("DoChallenge", &FriendPanel::DoChallenge);
}

void FriendPanel::Show(const ISignIn::Account& user, const FriendStatus& newStatus) {
    // Kept for DoChallenge, which may come long after the list that delivered it is gone.
    status = newStatus;
    playerName->text = user.name;
    AvatarImage::On(*avatar).Show(status.facebookId, status.avatarId, status.avatarUrl);
    // A friend whose country is not known gets no flag, and no empty frame either.
    countryHolder->SetActive(!status.country.empty());
    friendCountry->picture = MainManager::I->countryCodesHolder->GetFlag(status.country);
    levelBadge->Init(status.level);
    levelName->text = LocalizationService::I->GetString(LevelInfo::I->GetData(status.level).Name) +
                      OldUiFlow::LevelNamePostfix(status.level);
    dominoChips->text = AmountHelper::GetFullText(status.dominoChipsAmount);
    // The limit must come before the cast: -5 would turn into 18446744073709551611, but so it
    // shows as 0.
    goldBones->text =
        AmountHelper::GetFullText(static_cast<std::uint64_t>(std::max(status.goldBonesAmount, 0)));
    ShowOnline(status.isOnline);
}

void FriendPanel::ShowOnline(bool isOnline) {
    // Only the online colour comes from the settings; the offline ones are named colours, one for
    // the circle and another for the text.
    const Color online = Services::Get<IDataService>()->Settings().Colors.OnlineColor;
    playerCircle->color = isOnline ? online : Color::Named("plateLine");
    onlineText->color = isOnline ? online : Color::Named("sand");
    onlineText->text = LocalizationService::I->GetString(isOnline ? "menu_profile_connectivity_online"
                                                                  : "menu_profile_connectivity_offline");
}

// --- A match with him

void FriendPanel::DoChallenge() {
    DialogManager::Instance->ShowPreChallengeRoomDialog(playerName->text, {this, &FriendPanel::ChooseRoom});
}

// By then the row may be another friend's.
void FriendPanel::ChooseRoom() {
    // Copies of the status and the name go along, not the panel's fields, so the challenge reaches
    // the friend whose button was pressed.
    const auto challenge = [challenged = status, name = playerName->text](const ChooseRoomData& room) {
        Challenge(challenged, name, room);
    };
    // The row has to lie below a MainMenuButtonScript, which opens the rooms for 2 players and
    // calls back with the chosen one.
    Object().GetUp<MainMenuButtonScript>()->OpenRooms(players, {this, challenge});
}
