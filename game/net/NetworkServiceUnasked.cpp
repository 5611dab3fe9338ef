/*
 * Gives the methods of NetworkService bodies that do nothing, so that callers can use the whole
 * interface without a server. Nothing is sent, no state is changed, and no handler passed in is
 * called, neither for success nor for failure. The few methods with a result return a fixed or
 * empty value at once. Callers must therefore not wait for an answer before they go on.
 */
#include "game/net/NetworkService.h"

#include "game/data/ChooseRoomData.h"

// What cannot be asked yet is like what is asked without a connection: nobody hears of it.

void NetworkService::RequestProfileInfo(std::string_view, const ResponseAction&,
                                        const std::vector<Named<bool>>&) {}
// Neither way of updating touches the user's data, so what was shown before stays as it is.
void NetworkService::UpdateProfile(const ResponseAction&) {}
void NetworkService::UpdateProfile(float) {}
void NetworkService::ChangeUserName(std::string_view) {}
void NetworkService::SetNewTutorialPassed(DominoMatchType) {}
void NetworkService::SendTutorialPassed() {}
void NetworkService::SendTutorialPassedWithCalculating() {}
void NetworkService::RemoveTutorials() {}
void NetworkService::SendCountryCode(std::string_view) {}
void NetworkService::SendRateUsValue(int, std::string_view) {}
void NetworkService::SetActiveAvatar(std::string_view) {}
void NetworkService::SetActiveSkin(std::string_view) {}
void NetworkService::SetActiveCharm(std::string_view) {}
// The handler hears neither true nor false, so a window that waits for it has to be closable by
// other means.
void NetworkService::TryDeleteAccount(const std::function<void(bool isDeleted)>&) {}
void NetworkService::SendLog(std::string_view, std::string_view) {}
void NetworkService::SendFirebaseToken(std::string_view) {}
void NetworkService::SendLevelUpEvent(int) {}
void NetworkService::GainXpPoints(int) {}
void NetworkService::SendBankAdd(int) {}
void NetworkService::SendChipsDifference(int) {}
void NetworkService::SendChipsAndXp(int, int) {}
// None of the ways to ask for rooms reports back, not even with an empty list.
void NetworkService::RequestRooms(const Action&) {}
void NetworkService::GetRooms() {}
void NetworkService::GetRooms(const std::function<void(const std::string& roomsJson)>&) {}
void NetworkService::GetRooms(int, const std::function<void(const std::vector<RoomFromServerData>&)>&) {}
void NetworkService::WaitForSignInAndGetRooms(const Action&) {}
// The page is empty and the action is not run, so what is returned here is all that the caller
// gets.
NetworkService::RatingPage NetworkService::GetRatingPage(RatingType, const Action&) {
    return {};
}
NetworkService::RatingPage NetworkService::GetRatingPage(RatingType, const Action&, int) {
    return {};
}
// The result is neither completed nor cancelled here, and the same holds for the other methods
// that take one.
void NetworkService::RequestDailyMissions(const AsyncResult<bool>&) {}
void NetworkService::RequestBonusLever(const AsyncResult<>&) {}
void NetworkService::RequestBonus(const BonusData&, const BonusAction&) {}
void NetworkService::CollectNow() {}
void NetworkService::StartJoin() {}
void NetworkService::PromoteRoom(const RoomPromotionInfo&) {}
void NetworkService::OnNewRoomsOfferHandler() {}
void NetworkService::UpdateTournamentDescription(std::string_view) {}
void NetworkService::TournamentDataTableHandler() {}
// The store's lists come as events, and none is raised from here.
void NetworkService::GetChatPacks() {}
void NetworkService::GetAvatars() {}
void NetworkService::GetBoneSkins() {}
void NetworkService::GetDominoChips() {}
void NetworkService::GetGoldBones() {}
void NetworkService::GetTokens() {}
// The winnings are not recorded either, so nothing is left over to be claimed later.
void NetworkService::WinThing(int, StoreBuyableItem, CurrencyFlowPlace, const Action&) {}
void NetworkService::WinThingSecretly(int, StoreBuyableItem, CurrencyFlowPlace, const Action&) {}
void NetworkService::WinThingSecretly(const MiniGamesWinData&, const Action&) {}
void NetworkService::WinDominoChips(int, CurrencyFlowPlace, const Action&) {}
void NetworkService::WinGoldBones(int, CurrencyFlowPlace, const Action&) {}
void NetworkService::WinTokens(int, CurrencyFlowPlace, const Action&) {}
void NetworkService::WinExperience(int, const Action&) {}
void NetworkService::GetTutorialReward() {}
void NetworkService::GetAfterFirstTutorialReward() {}
void NetworkService::GetAfterFirstTutorialSkippedReward() {}
void NetworkService::GetMiniGameReward(MiniGameType, TokenType, MiniGamePrizeType, int) {}
void NetworkService::GetMiniGameRewardSecretly(MiniGameType, TokenType, MiniGamePrizeType, int) {}
// Not even a refusal is told, so the purchase action does not run and nothing is paid.
void NetworkService::BuyFromServer(StoreBuyableItem, StoreBuyableItem, std::string_view, int,
                                   std::string_view, const PurchaseAction&, int, bool, std::string_view) {}
// Free whatever the player owns: the profile is not looked at, no token is spent, and the handler
// is not told.
TokenType NetworkService::RedeemToken(const std::function<void(bool isOk)>&, bool, int) {
    return TokenType::Free;
}
void NetworkService::LoseMatch() {}
// None for every spelling, also for a valid one, so a caller must be ready for None.
StoreBuyableItem NetworkService::GetStringItem(std::string_view) {
    return StoreBuyableItem::None;
}
// An empty view for every reason. Its data pointer is null, so it must not be handed on as a C
// string.
std::string_view NetworkService::GetWinningReasonString(CurrencyFlowPlace) {
    return {};
}
// The list of friends is not delivered as an empty one; the handler simply does not run.
void NetworkService::GetFriends(const std::function<void(const std::vector<ISignIn::Account>&)>&) {}
void NetworkService::GetFriendsOnline(const std::vector<std::string>&,
                                      const std::function<void(const std::vector<FriendStatus>&)>&) {}
void NetworkService::ChallengeFriend(std::string_view, std::string_view, std::string_view, std::string_view) {
}
void NetworkService::SendRecallChallenge() {}
void NetworkService::SendInviteAnswer(const ChallengeData&, int) {}
void NetworkService::JoinInvite(bool) {}
void NetworkService::OnChallengeFriendReceivedHandler(std::string_view) {}
void NetworkService::OnChallengeLeftReceivedHandler(std::string_view) {}
// The action after the sign-in does not run, so whatever is started from it does not start.
void NetworkService::Auth(std::string_view, std::string_view, const ResponseAction&, std::string_view,
                          std::string_view) {}
void NetworkService::TryToCollectPermissionInformation() {}
void NetworkService::LinkAccountWithFacebook(const AsyncResult<bool>&) {}
// No table is looked for, and after is not called.
void NetworkService::ChooseRoom(ChooseRoomData, const Action&) {}
void NetworkService::ChooseRoom(const Action&) {}
void NetworkService::OnMatchMakingOpened() {}
void NetworkService::ReadyToStartGame() {}
void NetworkService::ReadyToStartTournament() {}
// The move is not confirmed, since the response action is left alone.
void NetworkService::PutBoneNetwork(const TurnDescription&, const ResponseAction&) {}
void NetworkService::BoneyardPick(const Bone&, std::string_view) {}
void NetworkService::Pass() {}
void NetworkService::LongPass() {}
void NetworkService::SendChatMessage(std::string_view) {}
void NetworkService::AddMatchPoints(int, const AsyncResult<bool>&) {}
void NetworkService::GameJoinOnReplay() {}
void NetworkService::LeaveGameViaMatchmakingWindowClose() {}
void NetworkService::LeaveGameFromTournamentWindow() {}
// The action does not run here either, so leaving the table must not depend on it.
void NetworkService::LeaveGameViaDoor(const ResponseAction&, std::string_view) {}
void NetworkService::LeaveGameRejectRematch() {}
void NetworkService::LeaveGameViaSuspendedApp() {}
// The handler gets no text and no verdict on whether it is usable, so the texts at hand remain in
// use.
void NetworkService::GetLocalizationPatch(
    std::string_view, const std::function<void(bool isUsable, const std::string& json)>&) {}
