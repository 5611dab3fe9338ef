#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Callback.h"
#include "engine/services/ISignIn.h"
#include "engine/text/Json.h"
#include "game/data/DominoMatchType.h"
#include "game/data/MiniGamesData.h"
#include "game/data/MiniGamesWinData.h"
#include "game/data/UnpaidClaims.h"
#include "game/data/goods/CurrencyFlowPlace.h"
#include "game/data/goods/StoreBuyableItem.h"
#include "game/data/player/RatingType.h"
#include "game/net/InternalSocketStatus.h"
#include "game/net/NetworkEvents.h"
#include "game/net/WebResponse.h"

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

class ChallengeData;
class ChooseRoomData;
class EngineLog;
class GameServerMessages;
class IDataService;
class MainServerMessages;
class Reward;
class SettingsDataMock;
class StoredHttpRequests;
class WebSocketProvider;
struct Bone;
struct BonusData;
struct FriendStatus;
struct ProfileInfoServer;
struct PurchaseRequestData;
struct RatingPlayerInfo;
struct RoomFromServerData;
struct RoomPromotionInfo;
struct TurnDescription;

// The one way to the game server. Everything that the game asks it is an operation here, and everything that
// it tells without being asked is one of its events.
//
// There are two connections: "main", open as long as a player is signed in, and "game", for the table at
// which he plays. Who asks gets one answer in any case: WebResponse tells of those without the server. None
// of them means that the server has said no.
class NetworkService : public Host, public NetworkEvents {
public:
    NetworkService(Ref<IDataService> dataService, Ref<SettingsDataMock> settingsDataMock);
    ~NetworkService() override;

    // Says goodbye on both connections.
    void Dispose();

    // Opens the connection for all but the table, or opens it anew.
    void AppendMainServer(std::string_view token, bool forReconnecting = false);
    // Opens the connection to the table that the server has named last.
    void AppendGameServer(bool forReconnecting = false);

    void SendToMainSocket(std::string_view name, Json body = {}, const ResponseAction& response = {},
                          const SendOptions& options = {});
    void SendToGameSocket(std::string_view name, Json body = {}, const ResponseAction& response = {},
                          const SendOptions& options = {});

    // Ask the server to end the connection, which is not opened again.
    void DisposeMainSocket(float waitSeconds = 0);
    void DisposeGameSocket(float waitSeconds = 0);
    void SendCloseMeMainSocket();
    void SendCloseMeGameSocket();
    // Give up what waits to be sent or replied to.
    void CleanMainQueue();
    void CleanGameQueue();
    // Ends the connection to a table that is no longer there.
    void ReleaseGameSocket();
    InternalSocketStatus GameSocketStatus() const { return gameSocketStatus; }
    // Nobody can tell the player now how it goes on with the match that he waits for.
    bool IsMatchOutOfReach() const;

    // Tell the server every two seconds that the player is still at the table.
    void ActivatePiSending();
    void DeactivatePiSending();

    bool IsSignInComplete() const { return isSignInComplete; }
    void SetSignInComplete(bool isComplete);
    // Before an account is forgotten. What is still on its way to it arrives nowhere.
    void ResetSignIn();
    void OnReloginNeeded(); // the server does not know the token any more

    void ReportSlowConnectionMain(bool isSlow);
    void ReportSlowConnectionGame(bool isSlow);
    void SendConnectionQualityChanged(bool isSlow);

    // The client has lost step with the match: it waits under a cover until the server has described the
    // whole table, and takes no move before.
    void ActivateTableInfoAwaiting();
    void DeactivateAwaitingTableInfo();
    bool IsAwaitingTableInfo() const { return awaitingTableInfo; }
    // The table may be another one than the player sees: he has been cut off and is on his way back.
    bool IsReturning() const { return isReturning || awaitingTableInfo; }
    void EndTableInfoAwaiting(); // leaves the cover where it is

    bool needToAwaitRoundStart = false; // an ad or the summary of a round shows
    bool needOfflineRoundAwait = false;
    std::optional<int> roundBonus;          // won since the last round; the server has to hear of it
    bool returningToMatchFromStart = false; // the game was started anew during a match
    bool goOfflineAfterGameMiss = false;    // the match goes on without the server
    bool winTournament = false;
    bool IsGuestLoginNow = false;
    bool IgnoreOldVersionMessage = false; // the player returns to a match that he may still finish
    bool IgnoreRoomIsReady = false;       // no table is sought: the search has ended, or found one
    bool hasGivenUpSeat = false;          // himself, since he last began a match: no table calls him back

    // --- Account and profile

    // Another player's with his id. The flags go along with the request.
    void RequestProfileInfo(std::string_view userId, const ResponseAction& onResponse = {},
                            const std::vector<Named<bool>>& payload = {});
    // Asks for the player's own profile and takes it over.
    void UpdateProfile(const ResponseAction& onResponse = {});
    void UpdateProfile(float delay);
    // What this device remembers of him, for a start without the server. It opens the main connection.
    void LoadProfileOffline();
    void ChangeUserName(std::string_view name, const ResponseAction& onResponse = {});
    void SetNewTutorialPassed(DominoMatchType type);
    void SendTutorialPassed();
    void SendTutorialPassedWithCalculating();
    void RemoveTutorials();
    void SendCountryCode(std::string_view code);
    void SendRateUsValue(int starsCount, std::string_view voteReason);
    // What the player uses of his things. He waits until the server has answered.
    void SetActiveAvatar(std::string_view id);
    void SetActiveSkin(std::string_view id);
    void SetActiveCharm(std::string_view id);
    void TryDeleteAccount(const Callback<bool>& callback); // true if the server has deleted it
    void SendLog(std::string_view place, std::string_view log);
    void SendFirebaseToken(std::string_view token);
    void SendLevelUpEvent(int newLevel);
    void InvokeProfileUpdated() { OnProfileInfoUpdate.Raise(); }
    void InvokeOnAnotherProfileUpdated(const ProfileInfoServer& profile) {
        OnAnotherProfileUpdated.Raise(profile);
    }

    // What was just won or lost without the server. It is claimed until the server has paid it.
    void GainXpPoints(int amount);
    void SendChipsDifference(int amount);
    void SendChipsAndXp(int xpAmount, int chipsAmount);
    void SendBankAdd(int amount);
    // Asks for all that the server still owes. To be called whenever the player comes into the menu.
    void ClaimEarnings();
    // What a new level brings. It waits until the menu has told of the level, even if the game ends before,
    // and is added to what waits already.
    struct LevelGift {
        int chips = 0;
        int goldBones = 0;
    };
    void EarnLevelGift();
    bool HasLevelGift() const;
    LevelGift ClaimLevelGift();

    // --- Lobby, ratings, bonuses and missions

    void RequestRooms(const Callback<>& after = {});
    void GetRooms();
    void GetRooms(const Callback<const std::string&>& initRooms); // with their JSON
    void GetRooms(int playerCount, const Callback<const std::vector<RoomFromServerData>&>& action);
    void WaitForSignInAndGetRooms(const Callback<>& parse);
    // The list is empty until the action runs. It hears whether the page has come.
    using RatingPage = std::shared_ptr<std::vector<RatingPlayerInfo>>;
    RatingPage GetRatingPage(RatingType type, const Callback<bool>& action);
    RatingPage GetRatingPage(RatingType type, const Callback<bool>& action, int offset);
    // Without an answer the results are cancelled.
    void RequestDailyMissions(const AsyncResult<bool>& result = {});
    void RequestBonusLever(const AsyncResult<>& result = {});
    // The action hears whether the bonus was given.
    using BonusAction = Callback<const BonusData&, const Reward&, bool, const WebResponse&>;
    void RequestBonus(const BonusData& bonus, const BonusAction& after = {});
    void CollectNow();
    void StartJoin(); // to the match with a friend
    void PromoteRoom(const RoomPromotionInfo& info);
    void OnNewRoomsOfferHandler();
    void UpdateTournamentDescription(std::string_view json);
    void TournamentDataTableHandler();

    // --- Store, currencies and rewards

    void GetChatPacks();
    void GetAvatars();
    void GetBoneSkins();
    void GetDominoChips();
    void GetGoldBones();
    void GetTokens();

    // Have the server give something. The action hears once it has. Those that do so secretly leave the shown
    // balance as it is, unless the player has had the prize before him.
    void WinThing(int amount, StoreBuyableItem type, CurrencyFlowPlace reason, const Callback<>& after = {});
    void WinThingSecretly(int amount, StoreBuyableItem type, CurrencyFlowPlace reason,
                          const Callback<>& after = {});
    void WinThingSecretly(const MiniGamesWinData& data, const Callback<>& after = {});
    void WinDominoChips(int amount, CurrencyFlowPlace reason, const Callback<>& after = {});
    void WinGoldBones(int amount, CurrencyFlowPlace reason, const Callback<>& after = {});
    void WinTokens(int amount, CurrencyFlowPlace reason, const Callback<>& after = {});
    void WinExperience(int amount, const Callback<>& after = {});
    void GetTutorialReward();
    void GetAfterFirstTutorialReward();
    void GetAfterFirstTutorialSkippedReward();
    void GetMiniGameReward(MiniGameType game, TokenType usedToken, MiniGamePrizeType prize, int amount,
                           const std::string& heldPrize = {});
    void GetMiniGameRewardSecretly(MiniGameType game, TokenType usedToken, MiniGamePrizeType prize,
                                   int amount, const std::string& heldPrize = {});

    // A prize that the player has before him, but may still give up or put at stake. However else his game
    // ends, it is his, and his balance tells of it once it is paid. Returns its id.
    std::string HoldPrize(const MiniGamesWinData& data);
    void GiveUpPrize(std::string_view id);
    void TakePrize(const std::string& id);

    using PurchaseAction = Callback<StoreBuyableItem, int, const std::string&>; // the amount and the id
    void BuyFromServer(StoreBuyableItem whatToBuy, StoreBuyableItem whatToPay, std::string_view id,
                       int amount, std::string_view body, const PurchaseAction& after, int price,
                       bool initByUser, std::string_view buyId);
    // One whose answer was lost pays for the next time.
    TokenType RedeemToken(const ResponseAction& action, bool updateProfileBeforeAction = true, int count = 1);
    bool HasPaidForNextTime() const;
    // For a game that is decided when it begins. What it wins is claimed once the server has taken the token,
    // whatever has become of the window, and if there is no answer, with the next line.
    void PlayForToken(MiniGameType game, MiniGamePrizeType prize, int amount, const ResponseAction& action);
    void LoseMatch();

    static StoreBuyableItem GetStringItem(std::string_view item);
    static std::string_view GetWinningReasonString(CurrencyFlowPlace reason);

    // --- Friends and challenges

    // Who they are, unless nobody can tell.
    using FriendsAction = Callback<const std::optional<std::vector<ISignIn::Account>>&>;
    void GetFriends(const FriendsAction& after);
    void GetFriendsOnline(const std::vector<std::string>& friends,
                          const Callback<const std::optional<std::vector<FriendStatus>>&>& after);
    void ChallengeFriend(std::string_view templateId, std::string_view internalId,
                         std::string_view internalKey, std::string_view userName);
    void SendRecallChallenge();
    void LeaveChallenge(); // that a friend has accepted, or the player
    void SendInviteAnswer(const ChallengeData& challenge, int answer);
    void JoinInvite(bool answer);
    void OnChallengeFriendReceivedHandler(std::string_view json);
    void OnChallengeLeftReceivedHandler(std::string_view name, std::string_view challengerId = {});
    // Whether this is what the player waits for or is asked about. Without an id it is.
    bool IsPresentChallenge(std::string_view challengerId) const;

    // --- Sign-in

    // With the provider's token, or without one to register. The internal token is that of the account which
    // the player has already.
    void Auth(std::string_view network, std::string_view token, const ResponseAction& after,
              std::string_view internalToken = {}, std::string_view queryParams = {});
    void TryToCollectPermissionInformation();
    void LinkAccountWithFacebook(const AsyncResult<bool>& result);

    // --- Matchmaking and the match

    void ChooseRoom(ChooseRoomData roomData, const Callback<>& after = {});
    void ChooseRoom(const Callback<>& after = {});
    void OnMatchMakingOpened();
    void ReadyToStartGame();
    void ReadyToStartTournament();
    void PutBoneNetwork(const TurnDescription& turnDescription, const ResponseAction& response = {});
    void BoneyardPick(const Bone& bone, std::string_view token = {});
    void Pass();
    void LongPass();
    void SendChatMessage(std::string_view message);
    // Once he has seen how the round ended, and the server knows the bonus.
    void DeactivateRoundPause(const Callback<>& onResponse = {});
    void ForgetRoundBonus();
    void AddMatchPoints(int value, const AsyncResult<>& result = {}); // cancelled without an answer
    void GameJoinOnReplay();
    void LeaveGameViaMatchmakingWindowClose();
    // It was not the player who has ended his search: a seat that he has been given by then stays his.
    void StopSeeking();
    // Where he has a seat. There he hears that he is expected, or that the table is gone.
    void GoToTable();
    void LeaveGameFromTournamentWindow();
    void LeaveGameViaDoor(const ResponseAction& responseAction = {}, std::string_view roomId = {});
    void LeaveGameRejectRematch();
    void LeaveGameViaSuspendedApp();

    // At the table, and ready to go on.
    void SendPlay(const ResponseAction& onResponse = {});
    // Back to the table after the connection broke.
    void ReturnToMissedGame();
    void ReturnToMissedGameAfterAd();

    // Tells how a match against bots without a server has ended, now or when the server can be reached.
    // True once the server knows it.
    AsyncResult<bool> FinishDrawOrBlockMatch(bool earnXp);

    // --- Texts

    // What the server has changed in a language's texts, as JSON, and before it whether that can be used.
    // Nothing is heard if there is no such file.
    void GetLocalizationPatch(std::string_view languageCode,
                              const Callback<bool, const std::string&>& callback);

private:
    void OnMainSocketStatusChangedHandler(InternalSocketStatus status);
    Routine CompleteSignIn();
    void TellSignedOut() { OnSignedOut.Raise(); }

    void OnGameSocketStatusChangedHandler(InternalSocketStatus status);
    bool IsGameSocketOpen() const;
    bool IsOnWayToTable() const;
    Routine ReopenGameSocket();
    Routine SendPi();
    Routine AskForTableAgain();
    void AskForTableAfter(const WebResponse& noAnswer);
    Routine EndRoundPause(Callback<> onResponse);

    void DeleteStoredData();

    // --- What requests have in common

    void ListenTo(WebSocketProvider& connection);
    // In the next frame.
    void TellOfNoLine(const ResponseAction& response);
    static Routine SayThatThereIsNoLine(ResponseAction response);
    // Unless the server has refused. What may have changed with a broken line comes with the next one.
    void UpdateProfileAfter(const WebResponse& reply);
    // A moment after the player is signed in.
    void WhenSignedIn(const Callback<>& action);
    Routine WaitForSignIn(Callback<> action);

    // What is usually asked for is given without the amount and the id.
    void Claim(UnpaidClaims& earnings, std::string_view request, const Json& usual,
               const Callback<>& whenPaid);
    void AskFor(UnpaidClaims& earnings, std::string_view request, const Json& usual,
                const Callback<>& whenPaid);
    // Only chips and gold bones are.
    static void CountEarned(std::int64_t amount, const std::string& what, const std::string& why);
    void ClaimFirstChips(const WebResponse& profile);

    // --- Account and profile

    Json DeviceFields() const;
    bool LoadStoredProfile();
    void OnProfileLoaded(const WebResponse& reply);
    void OnProfileLoadedAfterCollect(const WebResponse& reply);
    void TakeOwnProfile(const ProfileInfoServer& profile, const std::string& text);
    void ValidateLevelUp(const ProfileInfoServer& profile);
    void TellCountry();
    void ChangeItemInUse(std::string_view request, std::string_view id);

    // --- Lobby, store and friends

    RatingPage GetRatingPageBase(const Json& body, const Callback<bool>& action);

    TokenType NextToken() const;
    void TakeTokens(const UnpaidClaims::Claim& claim);
    void CountMiniGameReward(const MiniGamesWinData& data, float secondsUntilShown);
    void TakePurchase(const PurchaseRequestData& request, const WebResponse& reply,
                      const PurchaseAction& after);

    Routine ReceiveChallenge(std::string json);
    Routine ReceiveChallengeLeft(std::string name, std::string challengerId);
    void ForgetChallenge();

    // --- Sign-in

    Routine SignIn(std::string url, std::string internalToken, ResponseAction after);
    bool InternalProcessSocialAttach(const std::string& reply);
    Routine LinkFacebook(AsyncResult<bool> result);
    bool TakeLinkedProfile(const std::string& reply);

    // --- The match

    void TrySetTemplateId(ChooseRoomData& roomData) const;
    void LeaveUntilHeard(Json body);
    Json LeaveBody(std::string_view when, std::string_view roomId = {});
    void GameLeave(std::string_view when, const ResponseAction& action = {}, std::string_view roomId = {});

    Routine DownloadPatch(std::string languageCode, Callback<bool, const std::string&> callback);

    const EngineLog& log;
    Ref<IDataService> dataService;
    Ref<SettingsDataMock> settingsDataMock;

    Own<MainServerMessages> mainMessages;
    Own<GameServerMessages> gameMessages;
    Own<StoredHttpRequests> storedHttpRequests;

    Own<WebSocketProvider> mainSocketProvider;
    Handle completingSignIn;
    Handle signingIn;
    Handle linking;
    bool isSignInComplete = false;
    bool firstProfileLoaded = false;
    Handle tellingCountry;
    UnpaidClaims xpWithoutServer{"xpAmount"};
    UnpaidClaims chipsWithoutServer{"dominoChipsDifference"};
    UnpaidClaims unpaidPrizes{"miniGamePrizes"};
    UnpaidClaims chipsForLevel{"dominoChipsForLevel"};
    UnpaidClaims goldBonesForLevel{"goldBonesForLevel"};
    std::set<std::string, std::less<>> unansweredClaims; // their ids
    std::map<std::string, ResponseAction, std::less<>>
        afterTokens; // who waits for those of a claim, by its id
    UnpaidClaims unansweredTokens{"unansweredTokens"};

    Own<WebSocketProvider> gameSocketProvider;
    std::string roomOfGameSocket;
    InternalSocketStatus gameSocketStatus = InternalSocketStatus::Closed;
    double gameReopenedAt = -1;
    Handle reopening;
    Handle piSending;
    bool awaitingTableInfo = false;
    bool isReturning = false; // until the server answers that it will describe the table
    Handle askingForTable;
    Handle endingPause;
    std::optional<Json> unheardLeave; // until the server has answered
};
