/*
 * Reads the messages of the main connection and gives them to the handler that their code, event
 * or msg calls for. Maintenance and the known codes have the first say; what they leave goes on to
 * its event and then to the call to the table. Handlers write to the data service and raise events
 * of the network service. For a match, an accepted challenge or room info stores the room and the
 * game server's address, and roomIsReady takes the seat and starts the move there.
 */
#include "game/net/messages/MainServerMessages.h"

#include "engine/store/Preferences.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/LiveOpsData.h"
#include "game/data/SettingsData.h"
#include "game/data/Situation.h"
#include "game/data/TournamentData.h"
#include "game/data/conditions/PW1954.h"
#include "game/data/conditions/PW2118.h"
#include "game/data/goods/StoreData.h"
#include "game/data/player/LevelGift.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/RoomData.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/net/messages/NetworkCodes.h"
#include "game/table/MatchData.h"

#include <array>

namespace {

// Where the table is.
struct GameServer {
    std::string host;
    int port = 80;
    bool isEnciphered = false;

    void Fields(FieldList& f) {
        f("host", host);
        f("port", port);
        f("isEnciphered", isEnciphered);
    }
};

}

// All that the game reads of these messages.
struct MainServerMessages::Message {
    explicit Message(const Json& json) : json(&json) {}

    // Points to the caller's message, so a Message is good only while that is being handled. A
    // routine that waits over frames must not keep one; GoToTable takes none.
    const Json* json;
    bool isMaintenance = false;
    int code = NetworkCodes::accepted;
    std::string message;
    std::string event;
    std::string msg;
    std::string name;
    std::string userId;
    std::string challengerId;
    std::string subEvent;
    int value = 0;
    std::string roomId;
    int tableIndex = 0;
    int wager = 0;
    int winPoints = 0;
    float prizeMultiplier = 0;
    GameServer gameServer;
    float winRate = 0;
    float targetWinRate = 0;
    std::string botDifficulty;

    // Tells a member that was sent as 0 from one that was not sent, which the fields alone cannot
    // show: tableIndex is 0 in both cases.
    bool Has(std::string_view member) const { return IsSaid((*json)[member]); }

    void Fields(FieldList& f) {
        f("isMaintenance", isMaintenance);
        f("code", code);
        f("message", message);
        f("event", event);
        f("msg", msg);
        f("name", name);
        f("userId", userId);
        f("challengerId", challengerId);
        f("subEvent", subEvent);
        f("value", value);
        f("roomId", roomId);
        f("tableIndex", tableIndex);
        f("wager", wager);
        f("winPoints", winPoints);
        f("prizeMultiplier", prizeMultiplier);
        f("gameServer", gameServer);
        f("winRate", winRate);
        f("targetWinRate", targetWinRate);
        f("botDifficulty", botDifficulty);
    }
};

void MainServerMessages::OnMainServerResponse(const Json& json) {
    Message message(json);
    // The whole message is read before anything is done, so a bad member cannot leave it half
    // carried out.
    if (!json.ToStrictly(message)) {
        Refuse(json);
        return;
    }
    if (StartMaintenance(message) || HandleCode(message)) return;
    if (!message.event.empty()) HandleEvent(message);
    // One message may have both an event and this msg. The event goes first, so a room named by
    // roomInfo is stored before EnterRoom starts for the table.
    if (message.msg == "roomIsReady") EnterRoom(message);
}

// --- What comes before all else

bool MainServerMessages::StartMaintenance(const Message& message) {
    if (!message.isMaintenance || !CanBeInterrupted()) return false;
    // True ends the handling of the message, so HandleEvent does not see a profile that comes with
    // the flag. It has to be taken over here.
    if (message.event == "profile" && TakeProfile(*message.json)) network.OnProfileUpdated.Raise();
    BeginMaintenance(message);
    return true;
}

// A player has his match ended first, and one who waits for a scene has it loaded.
bool MainServerMessages::CanBeInterrupted() const {
    const GameState state = Situation::PresentState();
    return !dataService->Match().HasSeat() && !Situation::IsInGame() && state != GameState::Loading &&
           state != GameState::Victory;
}

bool MainServerMessages::HandleCode(const Message& message) {
    static constexpr std::array codes = {
        OnCode{NetworkCodes::maintenance, &Self::BeginMaintenance},
        OnCode{NetworkCodes::Error::general, &Self::TellServerError},
        OnCode{NetworkCodes::Error::userCollectNowNotAllowed, &Self::TellServerError},
        OnCode{NetworkCodes::Error::drawBoneNotAllowed, &Self::TellServerError},
        OnCode{NetworkCodes::message, &Self::TellServerMessage},
        OnCode{NetworkCodes::oldVersion, &Self::TellOldVersion},
    };
    // True keeps the event from being looked at: code 100 with the event profile is told as an
    // error and the profile is not taken, while code 131 has no row here and goes on to
    // HandleEvent.
    return Handle(*this, codes, message.code, message);
}

void MainServerMessages::BeginMaintenance(const Message&) {
    settingsDataMock->SetMaintenance(true);
}

void MainServerMessages::TellServerError(const Message& message) {
    network.OnServerError.Raise(message.json->Print());
}

void MainServerMessages::TellServerMessage(const Message& message) {
    network.OnServerMessage.Raise(message.message);
}

void MainServerMessages::TellOldVersion(const Message&) {
    if (!network.IgnoreOldVersionMessage) network.OnOldVersion.Raise();
}

// --- Events

void MainServerMessages::HandleEvent(const Message& message) {
    // pong and signedIn have rows just to be logged, so that they do not count as unknown.
    static constexpr std::array events = {
        OnText{"profile", &Self::TakeOwnProfile},
        OnText{"userStore", &Self::TakeStoreList},
        OnText{"bonusLeverCollected", &Self::CollectBonusLever},
        OnText{"playerEntered", &Self::EnterPlayer},
        OnText{"playerRejectedRematch", &Self::RejectReplay},
        OnText{"challengeFriend", &Self::ChallengeArrived},
        OnText{"challengeAccepted", &Self::ChallengeAccepted},
        OnText{"challengeRejected", &Self::ChallengeRejected},
        OnText{"challengeLeft", &Self::ChallengeLeft},
        OnText{"roomInfo", &Self::TakeRoomInfo},
        OnText{"pong", &Self::LogEvent},
        OnText{"signedIn", &Self::LogEvent},
    };
    if (!Handle(*this, events, message.event, message)) log.Info("Untitled event - {}", message.event);
}

void MainServerMessages::LogEvent(const Message& message) {
    log.Info("Has event {}", message.event);
}

// From certain levels on there are missions, and hours that give more.
void MainServerMessages::TakeOwnProfile(const Message& message) {
    // False also for another player's profile, which TakeProfile hands on itself, so the requests
    // below go out for the player's own alone.
    if (!TakeProfile(*message.json)) return;
    const PlayerData& player = dataService->Player();
    if (HasDailyMissions(dataService->RemoteConfig(), player)) network.RequestDailyMissions();
    if (PW2118_LevelCondition(player).Condition()) network.RequestBonusLever();
    network.OnProfileUpdated.Raise();
}

void MainServerMessages::CollectBonusLever(const Message& message) {
    if (!message.Has("value")) return;
    // CollectBonus books the value itself; for a NewLevel bonus the chips of the player's present
    // level are booked on top.
    if (CollectBonus(*message.json, message.value) == LiveOpsData::Type::NewLevel)
        PW2118_HasCollectedCondition().CollectAdditional(ChipsForLevel(dataService->Player().Level()));
}

// Who hears of an opponent sits at the same table.
void MainServerMessages::EnterPlayer(const Message& message) {
    if (IsSeeking()) dataService->Match().TakeSeat();
    LetPlayerIn(*message.json);
}

void MainServerMessages::RejectReplay(const Message& message) {
    RejectRematch(message.userId);
}

// --- The store's lists

void MainServerMessages::TakeStoreList(const Message& message) {
    // All lists come as the same event and differ in subEvent. A row names the element type to
    // read and the event that hands the list on; a subEvent without a row is dropped without a
    // word.
    static constexpr std::array lists = {
        OnText{"chatpacks", &Self::TakeList<ChatPackStoreData, &NetworkService::OnStoreChatpackLoaded>},
        OnText{"avatars", &Self::TakeList<AvatarStoreData, &NetworkService::OnStoreAvatarsLoaded>},
        OnText{"bones", &Self::TakeList<BoneSkinServerData, &NetworkService::OnStoreBonesLoaded>},
        OnText{"tokens", &Self::TakeList<TokenStoreData, &NetworkService::OnStoreTokensLoaded>},
        OnText{"dominoChips", &Self::TakeList<DominoChipsCurrency, &NetworkService::OnStoreDCLoaded>},
        OnText{"goldBones", &Self::TakeList<GoldenBoneStoreData, &NetworkService::OnStoreGBLoaded>},
    };
    if (message.Has("data") && !message.subEvent.empty()) {
        Handle(*this, lists, message.subEvent, message);
    } else {
        TellServerError(message);
    }
}

template<class T, auto event>
void MainServerMessages::TakeList(const Message& message) {
    std::vector<T> list;
    if (!(*message.json)["data"].ToStrictly(list)) {
        Refuse(*message.json);
        return;
    }
    // Listeners get the list as it stands after this step, so packs are converted before the event
    // is raised. Types that are neither a StoreData nor a chat pack are handed on as read.
    if constexpr (std::derived_from<T, StoreData>) {
        for (StoreData& pack : list) pack.ConvertToBase();
    } else if constexpr (std::same_as<T, ChatPackStoreData>) {
        dataService->Settings().ChatPack.SetChatPackData(list);
    }
    (network.*event).Raise(list);
}

// --- Matches with friends

void MainServerMessages::ChallengeArrived(const Message& message) {
    if (dataService->User().IsFacebookSignIn()) {
        network.OnChallengeFriendReceivedHandler(message.json->Print());
    }
}

void MainServerMessages::ChallengeLeft(const Message& message) {
    AnalyticsManager::ChallengeLeftEvent();
    network.OnChallengeLeftReceivedHandler(message.name, message.challengerId);
}

void MainServerMessages::ChallengeRejected(const Message& message) {
    // A late answer to an earlier challenge must not end the one that has taken its place.
    if (!network.IsPresentChallenge(message.challengerId)) return;
    AnalyticsManager::ChallengeRejectedEvent();
    MatchStartConfig::EndChallenge(*dataService);
    network.OnChallengeOver.Raise();
    network.OnChallengeRejected.Raise(message.name);
}

// Whoever plays or seeks others by now does not come, nor does who has just taken it back.
void MainServerMessages::ChallengeAccepted(const Message& message) {
    // Nothing of the message is stored in this case, neither the room nor the game server's
    // address, so a match under way keeps its own.
    if (Situation::IsGameState() || !network.IsPresentChallenge(message.challengerId)) {
        network.LeaveChallenge();
        return;
    }
    AnalyticsManager::ChallengeAcceptedEvent();
    SaveGameServerUrl(message);
    PrepareChallenge(message);
    network.OnChallengeAccepted.Raise(message.name);
}

// The challenger hears only now what is staked.
void MainServerMessages::PrepareChallenge(const Message& message) {
    // Left set by an earlier search, either flag would bar the way to this table: EnterRoom turns
    // roomIsReady away for the first, and CallBack leaves the match for the second.
    network.IgnoreRoomIsReady = network.hasGivenUpSeat = false;
    ChallengeData& challenge = dataService->Challenge();
    challenge.roomId = message.roomId;
    challenge.tableIndex = message.tableIndex;

    MatchStartConfig match = MatchStartConfig::Challenge(challenge);
    match.room.name = message.name;
    // A member that is not sent leaves what the configuration has already; without the check a
    // missing wager would make the stake 0.
    if (message.Has("wager")) match.room.wager = message.wager;
    if (message.Has("winPoints")) match.room.pointsToWinAmount = message.winPoints;
    if (message.Has("prizeMultiplier")) match.room.prizeMultiplier = message.prizeMultiplier;
    match.Begin(*dataService);

    RoomData& room = dataService->Room();
    room.SetCurrentRoomId(message.roomId);
    room.SetCurrentTableIndex(message.tableIndex);
    room.SaveRoomData();
}

// --- The way to the table

void MainServerMessages::TakeRoomInfo(const Message& message) {
    log.Info("{}", message.json->Print());
    SetCurrentRoomId(*message.json);
    if (message.Has("tableIndex")) dataService->Room().SetCurrentTableIndex(message.tableIndex);
    SaveGameServerUrl(message);
}

// The port is written even when it is the default 80. A message without a gameServer keeps the
// address that was stored before.
void MainServerMessages::SaveGameServerUrl(const Message& message) {
    if (!message.Has("gameServer")) return;
    const GameServer& server = message.gameServer;
    Preferences::SetText("gameServerUrl", fmt::format("{}://{}:{}", server.isEnciphered ? "https" : "http",
                                                      server.host, server.port));
}

bool MainServerMessages::IsSeeking() const {
    const MatchData& match = dataService->Match();
    const GameState state = Situation::PresentState();
    const bool isEnteringTournament =
        state == GameState::TournamentsLobby && !dataService->Tournament().IsTournamentInitialized;
    // A challenge counts in whatever state the game is. Another network match counts in
    // MatchMaking, or in the tournament lobby until the tournament is initialized.
    return match.IsChallenge ||
           (match.IsNetworkGame && (state == GameState::MatchMaking || isEnteringTournament));
}

void MainServerMessages::EnterRoom(const Message& message) {
    MatchData& match = dataService->Match();
    // Nobody waits for this call any more. With a seat already taken it is dropped; without one
    // CallBack decides whether to leave or to tell the player.
    if (!IsSeeking() || network.IgnoreRoomIsReady) {
        log.Info("IgnoreRoomIsReady {}", network.IgnoreRoomIsReady);
        if (!match.HasSeat()) CallBack();
        return;
    }
    // Taken here and not in GoToTable, which may wait many frames for a challenge. Meanwhile the
    // seat keeps CanBeInterrupted from letting maintenance in.
    match.TakeSeat();
    if (message.Has("winRate")) match.WinRate = message.winRate;
    if (message.Has("targetWinRate")) match.TargetWinRate = message.targetWinRate;
    if (message.Has("botDifficulty")) match.BotDifficulty = message.botDifficulty;
    Start(GoToTable());
}

// His search has ended with the line, or with the game, and has found others all the same. Who has begun
// another match by then does not come, nor does who has left himself, which the server may have heard first.
void MainServerMessages::CallBack() {
    // MatchMaking counts as playing here. EnterRoom comes this way in that state if
    // IgnoreRoomIsReady is set, or if the search is not for a network match.
    const bool isPlaying = Situation::IsInGame() || Situation::PresentState() == GameState::MatchMaking;
    if (isPlaying || network.hasGivenUpSeat) return network.LeaveGameViaMatchmakingWindowClose();
    network.OnCalledToTable.Raise();
}

// A friend's game may be faster: the match must not start before the player's own one shows the way to it.
Routine MainServerMessages::GoToTable() {
    while (dataService->Match().IsChallenge && !Situation::HasTable()) co_await NextFrame();
    if (!Situation::HasTable()) co_return; // the friend has taken it back
    network.GoToTable();
    network.OnRoomIsReady.Raise();
}
