/*
 * Keeps a web socket to the server and brings each reply to whoever asked. Send numbers a request,
 * queues it and notes who waits; SendQueue sends the queue once the socket is open, and Answer
 * finds those who wait by the number. EndWaits tells them when their time is over, and a lost
 * socket empties the lists. Whoever is told may send again at once, so entries leave the lists
 * before their actions run. isLeaving and isOver decide whether a closed socket is opened again.
 */
#include "game/net/WebSocketProvider.h"

#include "engine/scene/Clock.h"
#include "engine/scene/EnumNames.h"
#include "engine/scene/Errors.h"
#include "engine/text/Names.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/player/StoredAccount.h"
#include "game/data/player/UserData.h"
#include "game/net/messages/NetworkCodes.h"
#include "game/services/Services.h"

#include <algorithm>
#include <utility>

namespace {

// Between two requests, in seconds of game time. A profile is asked for after another such pause.
constexpr double pace = 0.2;

// In seconds of real time.
constexpr double timeToConnect = 2;
// Has to stay well below the threshold of silence: with 2 and 5 seconds, the pings at 2 and 4 both
// have a chance to be answered.
constexpr double pingInterval = 2;
constexpr double timeoutThreshold = 5; // nothing heard for so long: the connection is broken
constexpr double timeToReconnect = 1;
constexpr double timeForReply = 10;

constexpr std::string_view protocol = "Echo";
// Looked for in two places: as the event of a message, and as the reason for which the socket was
// closed.
constexpr std::string_view signedOut = "signedOut"; // the player has signed in elsewhere

// "http://game.example/" as "ws://game.example/".
std::string WithScheme(std::string_view url, std::string_view old, std::string_view now) {
    // Only the beginning is exchanged, so an "https" address becomes "wss": the "s" is part of
    // what is kept.
    return url.starts_with(old) ? std::string(now).append(url.substr(old.size())) : std::string(url);
}

// The first message after a registration says so.
void NoteNewPlayer(bool isNewUser) {
    // Also set when the message says false, which clears what an earlier sign-in has left.
    Services::Get<IDataService>()->User().isNewUser = isNewUser;
    if (isNewUser) AnalyticsManager::NewPlayerEvent();
    if (StoredAccount::HasSignedInWith("fb")) AnalyticsManager::FacebookConnectEvent();
}

}

// With forReconnecting the connection starts as a broken one, so that its first opening is already
// announced as OpenedReconnect.
WebSocketProvider::WebSocketProvider(std::string_view name, std::string_view url, Header signinHeader,
                                     bool forReconnecting)
    : name(name),
      url(WithScheme(url, "http", "ws")),
      signinHeader(std::move(signinHeader)),
      log(LogProvider::GetLogger(name)),
      status(forReconnecting ? InternalSocketStatus::ClosedAfterError : InternalSocketStatus::Closed) {
    OpenSocket();
}

// --- The socket

void WebSocketProvider::OpenSocket() {
    log.Debug("OpenSocket {} {}", url, signinHeader.name);
    socket = Make<WebSocket>(WebSocketSettings{
        .url = url,
        .headers = {{"Origin", WithScheme(url, "ws", "http")}, signinHeader},
        .protocol = std::string(protocol),
        .limits = {.connect = timeToConnect, .pingInterval = pingInterval, .silence = timeoutThreshold},
    });
    // Each attempt makes a new socket, so the handlers have to be added every time.
    socket->OnOpen.Add(this, &WebSocketProvider::Opened);
    socket->OnMessage.Add(this, &WebSocketProvider::Read);
    socket->OnClosed.Add(this, &WebSocketProvider::Closed);
    socket->OnError.Add(this, &WebSocketProvider::Failed);
}

void WebSocketProvider::CloseSocket() {
    log.Debug("CloseSocket");
    // Set before the lists are cleared: whoever hears there that he asked in vain and sends again
    // is turned away, not queued.
    isOver = true;
    Stop(reconnecting);
    StopSending();
    socket->Close(1000, "closeMe");
}

void WebSocketProvider::Leave() {
    isLeaving = true;
    ClearLists();
    // The lists are empty by now, so this goes out next. If the socket is still connecting for the
    // first time, it waits in the queue until that is open.
    Send("closeMe", {}, {}, {.highPriority = true});
    if (status == InternalSocketStatus::ClosedAfterError) CloseSocket();
}

void WebSocketProvider::Opened() {
    log.Debug("OnOpenHandler");
    AnalyticsManager::SocketOpen();
    AnalyticsManager::SocketConnect();
    StartSending();
    ChangeStatus(InternalSocketStatus::Opened);
}

void WebSocketProvider::Closed(int, const std::string& reason) {
    log.Debug("OnClosedHandler");
    AnalyticsManager::SocketClose(reason);
    // Any of the three is enough to stay closed, even with staysOpen.
    const bool isForGood = isOver || isLeaving || reason == signedOut;
    if (staysOpen && !isForGood) return LoseSocket();
    isOver = true;
    StopSending();
    ChangeStatus(InternalSocketStatus::Closed);
}

void WebSocketProvider::Failed(const std::string& reason) {
    log.Debug("Web socket error - {}", reason);
    AnalyticsManager::SocketError(reason);
    LoseSocket();
}

void WebSocketProvider::LoseSocket() {
    StopSending();
    // A line that breaks after the goodbye has done its work, so nothing is opened again.
    if (isLeaving) {
        isOver = true;
        return ChangeStatus(InternalSocketStatus::Closed);
    }
    reconnecting = Start(Reconnect());
    ChangeStatus(InternalSocketStatus::ClosedAfterError);
}

Routine WebSocketProvider::Reconnect() {
    // One attempt only. If it fails too, Failed leads through LoseSocket to the next, so attempts
    // go on until one succeeds or CloseSocket stops them.
    co_await RealSeconds(timeToReconnect);
    OpenSocket();
}

bool WebSocketProvider::IsOpen() const {
    return status == InternalSocketStatus::Opened || status == InternalSocketStatus::OpenedReconnect;
}

// A connection that broke is broken until it is open again, and is then known as one that was.
void WebSocketProvider::ChangeStatus(InternalSocketStatus requested) {
    if (requested == status) return;
    // From ClosedAfterError only Opened leads on, and to OpenedReconnect. A request for Closed
    // leaves the status as it is, but listeners are told of it again.
    if (status != InternalSocketStatus::ClosedAfterError) {
        status = requested;
    } else if (requested == InternalSocketStatus::Opened) {
        status = InternalSocketStatus::OpenedReconnect;
    }
    log.Info("Status - {}", EnumNames<InternalSocketStatus>::Of(status));
    OnSocketStatusChanged.Raise(status);
}

// --- Requests

void WebSocketProvider::Send(std::string_view request, Json body, const ResponseAction& response,
                             const SendOptions& options) {
    if (isOver) return OnUnanswered.Raise(response);
    // The body and options of the second request are dropped; only its action is kept.
    if (options.isUnique && JoinQueued(request, response)) return;

    const int id = NextId();
    if (options.needResponse) Await(id, response, options.late);

    body.Add("msg", request);
    body.Add("msgId", id);
    // A token in the body comes first, then that of the options, then the stored one.
    if (!body.Has("token")) {
        body.Add("token", options.token.empty() ? StoredAccount::GetToken() : options.token);
    }
    QueuedRequest queued{id, std::string(request), body.Print(), options.onSend};
    log.Info("Queueing message: {}", queued.text);
    // Of two with high priority, the later one is sent first, as each goes to the very front.
    sendQueue.insert(options.highPriority ? sendQueue.begin() : sendQueue.end(), std::move(queued));
    StartSending();
}

void WebSocketProvider::Await(int id, const ResponseAction& response, const ResponseAction& late) {
    // The wait begins when the request is queued, not when it is sent. Asked at 100 seconds, it
    // ends at 110, with the time in the queue included. As all wait equally long, adding at the
    // back keeps the list sorted by end.
    responses.push_back({id, Clock::RealTime() + timeForReply, {response}, late});
    if (!endingWaits) endingWaits = Start(EndWaits());
}

// Whether one of this name is waiting, whose reply does for both.
bool WebSocketProvider::JoinQueued(std::string_view request, const ResponseAction& response) {
    const auto queued = std::ranges::find_if(
        sendQueue, [&](const QueuedRequest& other) { return IsSameName(other.name, request); });
    if (queued == sendQueue.end()) return false;
    const auto awaited = std::ranges::find(responses, queued->id, &AwaitedReply::id);
    // The second asker shares the wait of the first: if he joins 8 seconds later, he has 2 seconds
    // left. If nobody waits any more, or the first wanted no reply, a new wait begins under the
    // same number.
    if (awaited != responses.end()) {
        awaited->actions.push_back(response);
    } else {
        Await(queued->id, response);
    }
    return true;
}

int WebSocketProvider::NextId() const {
    const auto isTaken = [&](int id) {
        return std::ranges::find(sendQueue, id, &QueuedRequest::id) != sendQueue.end() ||
               std::ranges::find(responses, id, &AwaitedReply::id) != responses.end() ||
               std::ranges::find(lateReplies, id, &AwaitedReply::id) != lateReplies.end();
    };
    // Milliseconds of the game clock: at 12.5 seconds the first request gets 12500, and another in
    // the same frame 12501. Late replies keep their numbers taken, or an old answer could reach
    // the wrong asker.
    int id = static_cast<int>(Clock::Time() * 1000);
    while (isTaken(id)) ++id;
    return id;
}

void WebSocketProvider::ClearLists() {
    sendQueue.clear();
    lateReplies.clear();
    // The list is emptied before anybody is told, so that a request sent in reply starts a new one
    // and does not disturb this loop. Those in lateReplies hear nothing, as they have already been
    // told of the timeout.
    for (const AwaitedReply& reply : std::exchange(responses, {})) {
        for (const ResponseAction& action : reply.actions) OnUnanswered.Raise(action);
    }
}

void WebSocketProvider::StopSending() {
    Stop(sendingProcess);
    ClearLists();
}

void WebSocketProvider::StartSending() {
    if (!sendingProcess) sendingProcess = Start(SendQueue());
}

Routine WebSocketProvider::SendQueue() {
    co_await Until([this] { return IsOpen(); });
    while (!sendQueue.empty()) {
        // Taken out before the pauses, during which the queue may change. From here on a unique
        // request of the same name no longer joins this one.
        const QueuedRequest request = std::move(sendQueue.front());
        sendQueue.erase(sendQueue.begin());
        if (IsSameName(request.name, "profile")) co_await RealSeconds(pace);
        SendNow(request);
        co_await RealSeconds(pace);
    }
}

void WebSocketProvider::SendNow(const QueuedRequest& request) {
    log.Info("CLIENT : {}", request.text);
    socket->Send(request.text);
    Errors::Guard(*this, request.onSend);
}

// --- Messages

// Whoever hears of one may let go of this connection.
void WebSocketProvider::Read(const std::string& text) {
    const Json message = Json::Parse(text);
    if (!message.IsObject()) {
        log.Warn("No message: {}", text);
        return;
    }
    if (message["event"].Text() != "pong") log.Info("SERVER : {}", text);
    if (message.Members().empty()) return;

    if (message.Has("newUser")) NoteNewPlayer(message["newUser"].Truth());
    const bool isReloginNeeded = message["code"].Whole() == NetworkCodes::reloginNeeded;
    const bool isSignedOut = message["event"].Text() == signedOut;
    // Neither message is handed on as a reply or to OnServerResponse; EndSignIn tells those who
    // wait.
    if (isReloginNeeded || isSignedOut) {
        EndSignIn(isReloginNeeded, isSignedOut);
        return;
    }
    // A message without a number gets -1 and so is nobody's reply.
    Answer(message["msgId"].Whole(-1), text);
    // An action told by Answer may have ended this connection.
    if (!IsEnded()) OnServerResponse.Raise(message);
}

void WebSocketProvider::Answer(std::int64_t id, const std::string& text) {
    for (std::vector<AwaitedReply>* replies : {&responses, &lateReplies}) {
        const auto awaited = std::ranges::find(*replies, id, &AwaitedReply::id);
        if (awaited == replies->end()) continue;
        // Moved out and erased first, since the actions may send and so change the very list it
        // stood in.
        const AwaitedReply reply = std::move(*awaited);
        replies->erase(awaited);
        return Tell(reply.actions, WebResponse::Ok(text));
    }
}

void WebSocketProvider::Tell(const std::vector<ResponseAction>& actions, const WebResponse& answer) {
    for (const ResponseAction& action : actions) {
        // Guarded one by one, so that trouble in one action does not keep the others from hearing.
        Errors::Guard(*this, [&] { action(answer); });
    }
}

// The first to ask is the first whose wait is over.
Routine WebSocketProvider::EndWaits() {
    while (!responses.empty()) {
        co_await NextFrame();
        // Several waits may end in one frame. The first that is not over ends the search, as the
        // list is sorted by end.
        while (!responses.empty() && Clock::RealTime() >= responses.front().end) {
            AwaitedReply reply = std::move(responses.front());
            responses.erase(responses.begin());
            // The askers hear of the timeout now, and the late action takes their place under the
            // same number, so Answer can treat both lists alike.
            const std::vector<ResponseAction> actions = std::exchange(reply.actions, {reply.late});
            if (reply.late) lateReplies.push_back(std::move(reply));
            Tell(actions, WebResponse::Timeout());
        }
    }
}

// All who wait are told, whatever becomes of the account. This connection does not come back: it would sign
// the other phone out, or ask the same question again.
void WebSocketProvider::EndSignIn(bool isReloginNeeded, bool isSignedOut) {
    isLeaving = true;
    // Taken out before the events, whose listeners may clear the lists: then those who wait would
    // be told that there is no line. With Error they hear of a refusal, for which IsUnanswered is
    // false.
    const std::vector<AwaitedReply> unanswered = std::exchange(responses, {});
    if (isReloginNeeded) Errors::Guard(*this, [&] { OnReloginNeeded.Raise(); });
    if (isSignedOut) Errors::Guard(*this, [&] { OnSignedOut.Raise(); });
    for (const AwaitedReply& reply : unanswered) Tell(reply.actions, WebResponse::Error("Relogin needed"));
}
