#include "game/analytics/AnalyticsManager.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/conditions/PW1823.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/StoredAccount.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/RoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/net/NetworkService.h"
#include "game/net/WebSocketProvider.h"
#include "game/table/MatchData.h"

namespace {

constexpr int timeForPass = 4;          // seconds that the other players see it
constexpr float timeForLastWord = 0.3f; // it may have to wait a moment after another one

}

// --- Looking for a table

// The experiments that the server has to know of do not touch matches between friends.
void NetworkService::ChooseRoom(ChooseRoomData roomData, const Callback<>& after) {
    hasGivenUpSeat = false;
    const RemoteConfigData& config = dataService->RemoteConfig();
    const bool isChallenge = dataService->Match().IsChallenge;
    roomData.token = StoredAccount::GetToken();
    roomData.flow = config.SimpleAI;
    roomData.flow782 = isChallenge ? "" : config.Bots2;
    roomData.flow1775 = isChallenge ? 0 : static_cast<int>(config.RandomMasterPercent);
    roomData.flow1823 = PW1823_AbTestCondition(config, dataService->User()).Condition() ? "b" : "a";
    roomData.flow2252 = config.Master2BotParameters;
    TrySetTemplateId(roomData);
    AnalyticsManager::ChooseRoomEvent(roomData.TemplateId());
    // Who enters a tournament asks once more when the line is back.
    const auto tell = [=, this](const WebResponse& reply) {
        if (reply.IsAccepted()) {
            if (!hasGivenUpSeat) unheardLeave.reset(); // it came before this
            return after();
        }
        const bool isLineLost = reply.result == WebResponseResult::NoLine;
        if (!isLineLost || !dataService->Room().isTournament) OnRoomRefused.Raise();
    };
    SendToMainSocket("chooseRoom", Json::From(roomData), {this, tell});
}

void NetworkService::ChooseRoom(const Callback<>& after) {
    ChooseRoom(ChooseRoomData(), after);
}

// The room that the player has chosen, or that of his last match.
void NetworkService::TrySetTemplateId(ChooseRoomData& roomData) const {
    if (!roomData.TemplateId().empty()) return;
    const RoomData& chosen = dataService->Room();
    for (const RoomFromServerData& room : dataService->RoomsCollection().CurrentRoomFromServerData()) {
        if (room.name != chosen.sceneName || room.neededPlayersAmount != chosen.PlayersMin()) continue;
        roomData.SetTemplateId(room._id);
        break;
    }
    if (!roomData.TemplateId().empty()) return;
    const std::string& last = dataService->User().templateId;
    roomData.SetTemplateId(last);
    log.Info("Template id is empty. Get template id from profile: {}", last);
}

// Who was challenged has joined with his answer.
void NetworkService::OnMatchMakingOpened() {
    const ChallengeData& challenge = dataService->Challenge();
    if (challenge.challengerId != dataService->User().userId) return;
    AnalyticsManager::ChallengeJoinEvent();
    SendToMainSocket("challengeJoin",
                     Json().Add("roomId", challenge.roomId).Add("tableIndex", challenge.tableIndex), {},
                     {.needResponse = false});
}

// --- At the table

void NetworkService::ReadyToStartGame() {
    SendToGameSocket("readyToStart", {}, {}, {.needResponse = false});
}

void NetworkService::ReadyToStartTournament() {
    SendToMainSocket("readyToStartTournament");
}

void NetworkService::PutBoneNetwork(const TurnDescription& turnDescription, const ResponseAction& response) {
    SendToGameSocket("putBone", Json::From(turnDescription), response);
}

// If it is refused, the tiles lie otherwise than the player sees. With a new line he sees them anew.
void NetworkService::BoneyardPick(const Bone& bone, std::string_view token) {
    const auto check = [this](const WebResponse& reply) {
        if (!reply.IsAccepted() && reply.result != WebResponseResult::NoLine) ReturnToMissedGame();
    };
    SendToGameSocket("boneyardPick", Json().Add("bone", Json::From(bone)), {this, check},
                     {.token = std::string(token)});
}

void NetworkService::Pass() {
    SendToGameSocket("pass");
}

void NetworkService::LongPass() {
    SendToGameSocket("pass", Json::From(TurnDescription(timeForPass)));
}

void NetworkService::SendChatMessage(std::string_view message) {
    SendToGameSocket("sendMessage", Json().Add("userId", StoredAccount::GetUserId()).Add("message", message));
}

void NetworkService::AddMatchPoints(int value, const AsyncResult<>& result) {
    const auto tell = [=](const WebResponse& reply) { reply.IsOk() ? result.Complete() : result.Cancel(); };
    SendToGameSocket("addPoints", Json().Add("pointsAmount", value), {this, tell});
}

// --- Another match

void NetworkService::GameJoinOnReplay() {
    const auto join = [this](const WebResponse& reply) {
        const RoomData& room = dataService->Room();
        if (!reply.IsOk() || room.GetCurrentRoomId().empty()) return;
        Json body;
        body.Add("roomId", room.GetCurrentRoomId());
        body.Add("tableIndex", room.GetCurrentTableIndex());
        body.Add("isRematch", true);
        SendToMainSocket("rematch", body, {}, {.needResponse = false});
    };
    SendToGameSocket("proposeRematch", {}, {this, join}, {.isUnique = true});
}

// --- Leaving

Json NetworkService::LeaveBody(std::string_view when, std::string_view roomId) {
    Json body = Json().Add("leftForever", 1).Add("when", when);
    if (!roomId.empty()) body.Add("roomId", roomId);
    return body;
}

void NetworkService::GameLeave(std::string_view when, const ResponseAction& action, std::string_view roomId) {
    SendToGameSocket(
        "gameLeave", LeaveBody(when, roomId), action,
        {.highPriority = true, .isUnique = true, .onSend = {this, [this] { DisposeGameSocket(); }}});
}

// It may have taken the stake by then, and gives it back.
void NetworkService::LeaveGameViaMatchmakingWindowClose() {
    LeaveUntilHeard(LeaveBody("matchmaking window closed"));
    DisposeGameSocket();
}

void NetworkService::StopSeeking() {
    constexpr std::string_view when = "the search has ended";
    const Json body = Json().Add("leftForever", 0).Add("when", when);
    const bool hasLeftMore = unheardLeave && (*unheardLeave)["leftForever"].Whole() == 1;
    if (!hasLeftMore) {
        LeaveUntilHeard(body);
        return DisposeGameSocket();
    }
    // Over this line the server hears one after the other. Over a new one he has left all of it.
    unheardLeave = LeaveBody(when);
    if (mainSocketProvider && mainSocketProvider->IsOpen()) SendToMainSocket("matchmakingLeave", body);
}

// The server goes on with a search or a match until it has heard of this, over a broken connection too.
void NetworkService::LeaveUntilHeard(Json body) {
    if (body["leftForever"].Whole() == 1) hasGivenUpSeat = true;
    unheardLeave = body;
    const auto hasLeft = [this](const WebResponse& reply) {
        if (reply.IsUnanswered()) return;
        unheardLeave.reset();
        UpdateProfile();
    };
    SendToMainSocket("matchmakingLeave", std::move(body), {this, hasLeft},
                     {.highPriority = true, .isUnique = true});
}

// Over both lines, of which one may be broken without his knowing: who does not come to his match loses it.
void NetworkService::LeaveGameFromTournamentWindow() {
    if (IsGameSocketOpen()) GameLeave("left from the tournament window");
    LeaveGameViaMatchmakingWindowClose();
}

// Over both lines too: the others would wait for him, and a tournament would lead him back.
void NetworkService::LeaveGameViaDoor(const ResponseAction& responseAction, std::string_view roomId) {
    constexpr std::string_view when = "quit via the door";
    GameLeave(when, responseAction, roomId);
    if (dataService->Match().HasSeat()) {
        LeaveUntilHeard(LeaveBody(when, roomId));
        DisposeGameSocket(timeForLastWord); // else it would come back there once its line does
    }
    AnalyticsManager::MatchForfeitEvent();
}

void NetworkService::LeaveGameRejectRematch() {
    GameLeave("user rejected rematch");
}

void NetworkService::LeaveGameViaSuspendedApp() {
    OnSetAside.Raise();
    AnalyticsManager::MatchDisconnectEvent(DisconnectType::Unfocus);
}
