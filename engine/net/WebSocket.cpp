/*
 * Passes its calls on to a shared conversation, which does the work and can outlive the socket.
 */
#include "engine/net/WebSocket.h"

#include "engine/net/Conversation.h"

#include <fmt/format.h>
#include <utility>

WebSocket::WebSocket(WebSocketSettings settings)
    : WebSocket(settings.url.substr(0, settings.url.find('?')), settings.limits) {
    conversation->Connect(settings);
}

WebSocket::WebSocket(std::string name, const WebSocketLimits& limits)
    : conversation(Conversation::Begin(*this, std::move(name), limits)) {}

WebSocket::~WebSocket() {
    // A wire may still share the conversation, so it is told that its socket goes.
    conversation->Leave();
}

bool WebSocket::Send(std::string text) {
    return conversation->Send(std::move(text));
}

void WebSocket::Close(int code, std::string reason) {
    conversation->Close(code, std::move(reason));
}

void WebSocket::Drop() {
    conversation->Drop();
}

bool WebSocket::IsOpen() const {
    return conversation->IsOpen();
}

const std::string& WebSocket::Protocol() const {
    return conversation->Protocol();
}

std::string WebSocket::Path() const {
    return conversation->Name();
}
