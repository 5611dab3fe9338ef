/*
 * Turns the events of a WebSocket into a queue that the caller empties at its own pace. Connect
 * makes the socket and waits frame by frame until it opens or reports an error.
 */
#include "game/shelf/net/WebSocketEngineClient.h"

#include <fmt/format.h>
#include <stdexcept>

WebSocketEngineClient::WebSocketEngineClient(std::string_view url) : url(url) {
    const std::string_view scheme = url.substr(0, url.find(':'));
    if (scheme != "ws" && scheme != "wss") {
        throw std::invalid_argument(fmt::format("Unsupported protocol: {}", scheme));
    }
}

Routine WebSocketEngineClient::Connect() {
    // An error left from an earlier attempt would end the wait below at once.
    error.clear();
    socket = Make<WebSocket>(WebSocketSettings{.url = url});
    socket->OnMessage.Add(this, &WebSocketEngineClient::Queue);
    socket->OnError.Add(this, &WebSocketEngineClient::Fail);
    while (!socket->IsOpen() && error.empty()) co_await NextFrame();
}

void WebSocketEngineClient::SendString(std::string_view text) {
    // Before Connect has made a socket, the text is dropped silently.
    if (socket) socket->Send(std::string(text));
}

std::optional<std::string> WebSocketEngineClient::RecvString() {
    if (messages.empty()) return std::nullopt;
    std::string oldest = std::move(messages.front());
    messages.pop_front();
    return oldest;
}

void WebSocketEngineClient::Close() {
    if (socket) socket->Close();
}
