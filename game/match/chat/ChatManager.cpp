/*
 * Passes chat messages between the player, the other seats and the chat panel. The player's own
 * message is shown at once and counted for analytics; in a network game it is also sent to the
 * server, otherwise a bot's answer is started. Messages from the network and from bots both enter
 * through GetMessage, which shows them but does not count them.
 */
#include "game/match/chat/ChatManager.h"

#include "engine/scene/Random.h"
#include "engine/text/Json.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/ListExtensions.h"
#include "game/basics/LogProvider.h"
#include "game/data/ChatPackNameParser.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/player/StoredAccount.h"
#include "game/data/rooms/RoomData.h"
#include "game/match/chat/ChatUI.h"
#include "game/match/chat/ChatUIBehaviour.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/ui/chat/ChatMessage.h"
#include "game/ui/chat/ChatPacksSmileyContent.h"

#include <cstdint>

namespace {

const EngineLog& logger = LogProvider::GetLogger("ChatManager");

constexpr float quickestAnswer = 2, slowestAnswer = 4; // in seconds

// Anybody at the table but the player.
const SimplePlayerInfo& AnyOpponent(const MatchData& match) {
    const auto seats = static_cast<int>(match.players.size());
    // Steps on from the player's seat by at least one and wraps around. With 4 seats and the
    // player at 2, steps of 1, 2 and 3 give seats 3, 0 and 1. This relies on Range leaving out its
    // upper bound, as a step of 4 would lead back to the player.
    const int seat = (match.myPlayerIndex + Random::Range(1, seats)) % seats;
    return match.players.at(static_cast<std::size_t>(seat));
}

}

void ChatManager::Fields(FieldList& f) {
    f("chatUImanager", chatUImanager);
    f("chatPacks", chatPacks);
}

void ChatManager::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    // The event is tied to the field itself, not to a method. AIAnswerBack reads it.
    networkService->OnGameConnectionChanged.Add(this, &ChatManager::isGameLineLost);
}

void ChatManager::Enabled() {
    networkService->OnIncomingMessage.AddForNow(this, &ChatManager::GetMessage);
}

void ChatManager::SendNewMessage(const std::string& elementId) {
    chatUImanager->ChatAnimation()->HideChat();
    if (dataService->Match().IsNetworkGame) {
        networkService->SendChatMessage(elementId);
    } else {
        // The answer begins with a wait of at least two seconds, so it follows the player's own
        // message, which is pushed below.
        Start(AIAnswerBack());
    }
    const std::string userId = StoredAccount::GetUserId();
    logger.Debug("senderId: {}, message: {}", userId, elementId);
    const ChatMessage message = FormChatMessage(userId, elementId);
    chatUImanager->PushNextMessage(message);
    CountMessage(message);
}

void ChatManager::GetMessage(const std::string& userId, const std::string& elementId) {
    logger.Info("senderId: {}, message: {}", userId, elementId);
    chatUImanager->PushNextMessage(FormChatMessage(userId, elementId));
}

ChatMessage ChatManager::FormChatMessage(const std::string& userId, const std::string& elementId) const {
    return ChatMessage::Make(userId, elementId, *chatPacks);
}

// It knows all packs that there are.
Routine ChatManager::AIAnswerBack() {
    co_await Seconds(Random::Range(quickestAnswer, slowestAnswer));
    const std::vector<ChatPackStoreData>& packs = dataService->Settings().ChatPack.ChatPackList;
    const MatchData& match = dataService->Match();
    // Checked after the wait, since the line or the match may have changed meanwhile. With fewer
    // than two seats, AnyOpponent would have nobody to choose.
    if (isGameLineLost || packs.empty() || match.players.size() < 2) co_return;
    const ChatPackStoreData pack = ListExtensions::Random(packs);
    const int element = Random::Range(0, static_cast<int>(pack.data.size()));
    GetMessage(AnyOpponent(match).Id, ChatPackNameParser::Encode(pack._id, element));
}

void ChatManager::CountMessage(const ChatMessage& message) const {
    const MatchData& match = dataService->Match();
    const RoomData& room = dataService->Room();
    Json players = Json::List();
    if (match.IsNetworkGame) {
        for (const SimplePlayerInfo& player : match.players)
            players.Add(Json(player.isRobot ? "bot" : "real"));
    } else {
        // A match off the network is reported as one person and one bot, however many seats it
        // has.
        players.Add(Json("real")).Add(Json("bot"));
    }
    AnalyticsManager::SendEmotionUsed({
        {"sceneName", match.IsNetworkGame ? room.sceneName : ""},
        {"playersAmount", std::int64_t{match.IsNetworkGame ? room.PlayersMin() : 2}},
        {"playersType", players.Print()},
        {"messageContent", (message.chatSmiley ? "icon:" : "") + message.messageContent},
    });
}
