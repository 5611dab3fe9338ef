#pragma once
#include "engine/net/Headers.h"
#include "engine/scene/Event.h"
#include "engine/scene/Host.h"

#include <cstddef>
#include <memory>
#include <string>

class Conversation;

// How long a connection may take and how much it may carry. Seconds of real time; 0 means never.
struct WebSocketLimits {
    double connect = 10;           // until it is open
    double pingInterval = 2;       // pings are answered by the other side without its game's help
    double silence = 5;            // nothing heard for so long, not even the answer to a ping: an error
    double close = 2;              // until the other side has agreed to a close
    std::size_t message = 4 << 20; // bytes of one message that comes in
    std::size_t queue = 4 << 20;   // bytes that wait to be sent
    double messagesAtOnce = 0;     // that are read without a pause
    double messagesASecond = 0;    // and in the long run
};

struct WebSocketSettings {
    std::string url;      // begins with "ws://" or "wss://"
    Headers headers = {}; // sent along with the request to connect
    std::string protocol = {};
    WebSocketLimits limits = {};
};

// A connection over which the game and a server send each other texts. It connects once, as soon as it is
// made, and ends once: with OnClosed if one side closed it in order, or else with OnError.
//
//     socket = Make<WebSocket>(WebSocketSettings{.url = "wss://game.example", .protocol = "Echo"});
//     socket->OnOpen.Add(this, &Table::Join);
//     socket->OnMessage.Add(this, &Table::Read);
//     socket->OnError.Add(this, &Table::Reconnect);
//     ...
//     socket->Send("{\"msg\":\"ready\"}");
//     socket->Close(1000, "closeMe");
//
// Events come in the first step of a frame, never inside a call. A handler may close the socket or destroy
// it. A destroyed socket is closed in order and tells nothing more.
class WebSocket : public Host {
public:
    explicit WebSocket(WebSocketSettings settings);
    ~WebSocket() override;

    Event<> OnOpen;
    Event<const std::string&> OnMessage;
    Event<const std::string&> OnError;       // what went wrong
    Event<int, const std::string&> OnClosed; // code and reason

    // False if the text was not taken: the socket is not open, or too much waits to be sent.
    bool Send(std::string text);

    // Says goodbye once everything sent so far is out. No message comes in after this call.
    void Close(int code = 1000, std::string reason = {});

    // Cuts the line without a goodbye: the other side sees an error, and this one hears nothing more.
    void Drop();

    bool IsOpen() const;
    const std::string& Protocol() const; // what both sides agreed on, if anything
    std::string Path() const override;

private:
    friend class Conversation;
    friend class WebServer;

    // A server's end of one. It opens when the server lets the guest in.
    WebSocket(std::string name, const WebSocketLimits& limits);

    Event<WebSocket&> onEnd; // after all others
    std::shared_ptr<Conversation> conversation;
};
