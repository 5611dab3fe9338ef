#pragma once
#include "engine/scene/Event.h"
#include "game/data/goods/StoreBuyableItem.h"

#include <string>
#include <vector>

class ChallengeData;
class SimplePlayerInfo;
struct AvatarStoreData;
struct Bone;
struct BoneSkinServerData;
struct ChatPackStoreData;
struct DominoChipsCurrency;
struct GoldenBoneStoreData;
struct ProfileInfoServer;
struct RoomPromotionInfo;
struct TokenStoreData;
struct TurnDescription;

// All that the game hears from NetworkService. game/core/ServerReactions.cpp has what players see of it at
// once, as dialogs, covers and restarts.
class NetworkEvents {
public:
    // --- The match

    Event<bool, bool> OnMatchStart; // is new, is fast
    Event<> OnReplayMatchStarted;   // another one against the same opponent
    Event<> OnRoundStart;
    Event<int> OnTurnStart;               // the seat
    Event<const TurnDescription&> OnTurn; // of another player
    Event<const Bone&> OnBoneBoneyardPick;
    Event<> OnPass;
    Event<> OnMissedTurn; // the player was too slow, and the server has played for him
    Event<const std::string&, const std::vector<SimplePlayerInfo>&> OnMatchEnd; // the winner's id
    Event<const std::string&, const std::string&> OnIncomingMessage; // a player's id, and what he says
    Event<> OnLeaverGotTableInfo;
    Event<> OnPauseDeactivated;
    Event<> OnJoinBackSuccess;
    Event<> OnSetAside; // the phone shows something else than the match

    // The player has lost step with the match: he is not to see the table until it is as the server knows it.
    Event<> OnTableCovered;
    Event<int> OnAwaitedTableInfo; // its players
    Event<float> OnTableUncovered; // in so many seconds

    // The match is over before its end. The first one comes before that which tells why.
    Event<> OnGameError;
    Event<> OnGameOver;
    Event<> OnRoomNotFound;
    Event<> OnOpponentLeftRoomToEarly;
    Event<> OnOversleptTwoTurns;
    Event<> OnTableNotFound;
    Event<> OnMatchUnreadable; // what the server tells of it makes no sense

    // --- Who plays

    Event<> OnRoomIsReady;                               // there are enough players
    Event<> OnRoomRefused;                               // no table is sought
    Event<const SimplePlayerInfo&, int> OnPlayerEntered; // with his place, or his table's in a tournament
    Event<const SimplePlayerInfo&> OnPlayerEnter;
    Event<const SimplePlayerInfo&> OnPlayerLeft;
    Event<const std::string&> OnReplayRejected; // the id of the player who does not want another match
    Event<> OnCalledToTable;                    // in the menu: he has a seat that he has not given up
    Event<> OnTournamentMatchStart;
    Event<bool> OnTournamentMatchEnd; // whether the player has won the tournament
    Event<> OnTournamentWin;          // his screen of it is there
    Event<> OnTournamentInfoUpdated;

    // --- The player's account

    Event<> OnProfileUpdated;    // the server has sent it
    Event<> OnProfileInfoUpdate; // it was asked for and taken over
    Event<const ProfileInfoServer&> OnAnotherProfileUpdated;
    Event<> OnFreeChipsCollect;
    Event<> OnLevelUp;
    Event<> OnNewLevel; // and its rooms are known
    Event<> OnChangeAvatar;
    Event<> OnChangeBoneSkin;
    Event<> OnItemChangeSent;     // he wants to use another portrait, tile skin or ring
    Event<> OnItemChangeAnswered; // or there will be no answer

    Event<> OnAccountLost; // the server does not know it any more
    Event<> OnGuestLost;
    Event<> OnSignedOut;            // the player has signed in on another device
    Event<> OnSignInRefused;        // it is not joined with the account that he has
    Event<> OnLinkedElsewhere;      // the provider's account has another player
    Event<bool> OnRegistrationLeft; // whether with an account

    // --- The store

    Event<const std::vector<ChatPackStoreData>&> OnStoreChatpackLoaded;
    Event<const std::vector<AvatarStoreData>&> OnStoreAvatarsLoaded;
    Event<const std::vector<BoneSkinServerData>&> OnStoreBonesLoaded;
    Event<const std::vector<TokenStoreData>&> OnStoreTokensLoaded;
    Event<const std::vector<GoldenBoneStoreData>&> OnStoreGBLoaded;
    Event<const std::vector<DominoChipsCurrency>&> OnStoreDCLoaded;

    Event<> OnPurchaseSent;
    Event<> OnPurchaseAnswered; // or there is no answer
    Event<StoreBuyableItem> OnPurchased;
    Event<StoreBuyableItem, StoreBuyableItem, int>
        OnPurchaseRefused;   // what, the currency that lacks, its price
    Event<float> OnRewarded; // by a small game or an ad: the seconds for which that shows it

    // --- Rooms and friends

    Event<> OnRoomsDataUpdated;
    Event<const RoomPromotionInfo&> OnPromoteRoom;
    Event<> OnNewRoomsOffer;

    // The player challenges a friend, whose name the first and the last one tell.
    Event<const std::string&> OnChallengeSent;
    Event<> OnChallengeUnanswered; // by the server
    Event<> OnFriendOffline;
    Event<> OnChallengeRecalled;
    Event<const std::string&> OnChallengeAccepted; // the room's name
    Event<const std::string&> OnChallengeRejected;

    Event<const ChallengeData&> OnChallengeFriendReceived;
    Event<> OnChallengeOver; // nobody is to answer it any more, or to wait for an answer
    Event<const std::string&> OnChallengeWithdrawn; // the friend's name
    Event<> OnChallengeLeft;                        // the same, for who was on the way to the match
    Event<> OnJoin;                                 // the player goes to the match with a friend

    // --- The connections

    Event<> OnSignInComplete; // also each time the main connection is back
    Event<> OnIsSignInValueChanged;
    Event<bool> OnMainConnectionChanged; // whether it is lost
    Event<bool> OnGameConnectionChanged;
    Event<> OnBadConnectionRegistered; // to the table
    Event<> OnGoodConnectionRegistered;
    Event<> OnSocketError;
    Event<> OnMaintenanceStarted;
    Event<> OnMaintenanceEnded;

    // --- What the server has to say to the player

    Event<const std::string&> OnServerError; // its whole message
    Event<const std::string&> OnServerMessage;
    Event<> OnOldVersion; // of the game, with which the server no longer talks
};
