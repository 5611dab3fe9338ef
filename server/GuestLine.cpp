#include "server/GuestLine.h"

#include "engine/text/Log.h"

#include <utility>

GuestLine::GuestLine(WebSocket& socket) : socket(&socket) {
    socket.OnOpen.Add(this, &GuestLine::Opened);
    socket.OnMessage.Add(this, &GuestLine::Read);
    socket.OnError.Add(this, &GuestLine::End);
    socket.OnClosed.Add(this, &GuestLine::EndInOrder);
}

void GuestLine::Send(const Json& message) {
    if (!socket) return;
    std::string text = message.Print();
    if (socket->IsOpen()) {
        socket->Send(std::move(text));
    } else {
        early.push_back(std::move(text));
    }
}

void GuestLine::Reply(const Json& request, Json reply) {
    Send(reply.Set("msgId", request["msgId"]));
}

void GuestLine::Close(const std::string& reason) {
    if (socket) socket->Close(1000, reason);
}

std::string GuestLine::Path() const {
    return "line of " + accountId;
}

void GuestLine::Opened() {
    for (std::string& text : std::exchange(early, {})) socket->Send(std::move(text));
}

void GuestLine::Read(const std::string& text) {
    const Json message = Json::Parse(text);
    if (message.IsObject()) {
        OnRequest.Raise(*this, message);
    } else {
        Log::Warning("{}: what came is no request", Path());
    }
}

void GuestLine::End(const std::string& error) {
    Log::Info("{} broke: {}", Path(), error);
    OnEnd.Raise(*this);
}

void GuestLine::EndInOrder(int, const std::string&) {
    OnEnd.Raise(*this);
}
