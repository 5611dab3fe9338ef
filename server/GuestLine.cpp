/*
 * Carries JSON between a WebSocket and whoever listens to OnRequest. What is sent waits in a
 * queue, which is emptied at the end of the frame or when the socket opens. What comes is parsed
 * and handed to the listeners, or answered here if there are none. An error, a close and a cut all
 * lead to OnEnd. On the way, Mischief can silence, delay, swap or cut the traffic.
 */
#include "server/GuestLine.h"

#include "engine/text/Utf8.h"
#include "game/net/messages/NetworkCodes.h"

namespace {

constexpr double secondsToLeave = 10; // or to prove who he is

}

GuestLine::GuestLine(WebSocket& socket, Mischief& mischief, GuestLog& log, std::string home)
    : home(std::move(home)),
      socket(&socket),
      mischief(mischief),
      log(log) {
    socket.OnOpen.Add(this, &GuestLine::SendWaiting);
    socket.OnMessage.Add(this, &GuestLine::Read);
    socket.OnError.Add(this, &GuestLine::Break);
    socket.OnClosed.Add(this, &GuestLine::End);
}

void GuestLine::Send(const Json& message) {
    if (!socket || mischief.isSilent) return;
    waiting.push_back(message.Print());
    // The first message of a frame starts the routine, and later ones go out with it.
    if (!sending) sending = Start(SendAtEndOfFrame());
}

Routine GuestLine::SendAtEndOfFrame() {
    co_await EndOfFrame();
    SendWaiting();
}

void GuestLine::SendWaiting() {
    // Before the socket is open the queue stays as it is, and OnOpen calls this again.
    if (!socket || !socket->IsOpen()) return;
    for (std::string& text : std::exchange(waiting, {})) {
        // SendNow may have cut the line; the rest of the texts is then dropped.
        if (!socket->IsOpen()) return;
        if (mischief.delay > 0) {
            Start(SendLater(std::move(text), mischief.delay));
        } else if (mischief.isOutOfOrder && overtaken.empty()) {
            // One text is held back until the next has gone: A, B, C, D leave as B, A, D, C.
            overtaken = std::move(text);
        } else {
            SendNow(std::move(text));
            if (!overtaken.empty()) SendNow(std::exchange(overtaken, {}));
        }
    }
}

void GuestLine::Reply(const Json& request, Json reply) {
    Send(reply.Set("msgId", request["msgId"]));
}

void GuestLine::Refuse(const Json& request, const Refusal& refusal) {
    Note("{}: {} is refused: {}", Path(), NameForLog(request), refusal.what());
    Reply(request, Json::Object().Add("code", refusal.code));
}

Json GuestLine::GameServerAddress() const {
    const bool isNumber6 = address.host.find(':') != address.host.npos; // of version 6, as in [::1]:80
    const std::string host = isNumber6 ? fmt::format("[{}]", address.host) : address.host;
    Json server = Json::Object().Add("host", host).Add("port", address.port);
    if (address.isEnciphered) server.Add("isEnciphered", true);
    return server;
}

void GuestLine::Close(const std::string& reason) {
    if (!socket) return;
    // The queue has to go now, since at the end of the frame the socket would no longer be open
    // for it.
    SendWaiting();
    socket->Close(1000, reason);
}

void GuestLine::Cut() {
    if (!socket) return;
    socket->Drop();
    Start(EndSoon());
}

// Whoever has just said something over the line may still use it.
Routine GuestLine::EndSoon() {
    co_await NextFrame();
    OnEnd.Raise(*this);
}

void GuestLine::Dismiss() {
    if (!leaving) leaving = Start(CutLater());
}

void GuestLine::AwaitProof() {
    proving = Start(CutLater());
}

void GuestLine::Prove() {
    // This stops the wait of AwaitProof only; one that Dismiss has begun has its own handle and
    // goes on.
    Stop(proving);
    OnProven.Raise(*this);
}

Routine GuestLine::CutLater() {
    co_await RealSeconds(secondsToLeave);
    Cut();
}

void GuestLine::Read(const std::string& text) {
    if (mischief.isSilent) return;
    // Text that is not UTF-8 would break the line of whoever gets to see it.
    const Json message = Utf8::Mend(text) == text ? Json::Parse(text) : Json();
    const std::string request = message["msg"].Text();
    if (request == "closeMe") {
        Close("closeMe");
    } else if (!message.IsObject()) {
        Note("{}: what came is no request", Path());
    } else if (OnRequest.HasHandlers()) {
        OnRequest.Raise(*this, message);
    } else if (request == "gameLeave") { // he was the last one there, as his other line has told
        Reply(message, Accepted());
        Dismiss();
    } else if (!leaving) { // else he has been told already
        // The first request is refused and starts the wait of Dismiss. While it runs, further ones
        // get no answer, except "gameLeave".
        Refuse(message, Refusal("the table is gone", NetworkCodes::Error::roomOrTableNotFound));
        Dismiss();
    }
    CountMessage();
}

void GuestLine::Break(const std::string& error) {
    Note("{} broke: {}", Path(), error);
    OnEnd.Raise(*this);
}

void GuestLine::End(int, const std::string&) {
    OnEnd.Raise(*this);
}

void GuestLine::SendNow(std::string text) {
    if (!mischief.rubbish.empty()) socket->Send(mischief.rubbish);
    if (!socket->Send(std::move(text))) Cut(); // he asks and does not read
    CountMessage();
}

Routine GuestLine::SendLater(std::string text, double delay) {
    co_await RealSeconds(delay);
    // The line may have closed during the delay.
    if (socket && socket->IsOpen()) SendNow(std::move(text));
}

void GuestLine::CountMessage() {
    // Texts read and texts sent count alike: from 3, two read and one sent lead to the cut. With 0
    // from the start nothing is counted.
    if (mischief.messagesUntilCut > 0 && --mischief.messagesUntilCut == 0) Cut();
}
