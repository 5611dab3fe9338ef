#pragma once
#include "engine/net/WebSocket.h"

#include <deque>
#include <optional>
#include <string>
#include <string_view>

// A connection for who would rather ask for messages than be told of them.
//
//     WebSocketEngineClient client("ws://game.example");
//     co_await client.Connect();
//     client.SendString("{}");
//     while (const std::optional<std::string> message = client.RecvString()) ...
class WebSocketEngineClient : public Host {
public:
    explicit WebSocketEngineClient(std::string_view url); // throws for anything but "ws" and "wss"

    // Ends once it is open or has failed.
    Routine Connect();
    void SendString(std::string_view text);
    // The oldest message that was not taken yet, if there is one.
    std::optional<std::string> RecvString();
    void Close();

    const std::string& Error() const { return error; } // the last one

private:
    void Queue(const std::string& message) { messages.push_back(message); }
    void Fail(const std::string& reason) { error = reason; }

    const std::string url;
    Own<WebSocket> socket;
    std::deque<std::string> messages;
    std::string error;
};
