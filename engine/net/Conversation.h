#pragma once
#include "engine/net/Allowance.h"
#include "engine/net/WebSocket.h"
#include "engine/net/Wire.h"

#include <cstddef>
#include <cstdint>
#include <deque>
#include <memory>
#include <string>
#include <type_traits>

// What goes on between a WebSocket and its wire: the queue, the pings, the limits and the end. It may outlast
// the WebSocket, to say goodbye for it.
class Conversation final : public Wire::User, public std::enable_shared_from_this<Conversation> {
public:
    static std::shared_ptr<Conversation> Begin(WebSocket& socket, std::string name,
                                               const WebSocketLimits& limits);

    void Connect(const WebSocketSettings& settings);
    void Use(std::shared_ptr<Wire> newWire) { wire = std::move(newWire); }

    bool Send(std::string text);
    void Close(int code, std::string reason);
    void Drop();
    void Leave(); // the WebSocket is gone

    // Both tell whether it was time to.
    bool Ping();
    bool KeepLimits();

    bool IsOpen() const { return state == State::Open; }
    bool IsOver() const { return state == State::Over; }
    const std::string& Name() const { return name; }
    const std::string& Protocol() const { return protocol; }

private:
    enum class State : std::uint8_t {
        Connecting,
        Open,
        Closing, // we said goodbye
        Closed,  // the other side did
        Dropped,
        Over,
    };
    struct Goodbye {
        int code;
        std::string reason;
    };

    Conversation(WebSocket& socket, std::string name, const WebSocketLimits& limits);

    void Opened(const std::string& agreed) override;
    void Heard() override;
    void Received(const std::string& text) override;
    void Sent() override;
    void SaidGoodbye(int code, const std::string& reason) override;
    void Ended(const std::string& error) override;

    void SendNext();
    void RestIfNeeded();

    template<class... Args>
    void Tell(Event<Args...> WebSocket::*event, std::type_identity_t<Args>... args);

    const std::string name;
    const WebSocketLimits limits;
    Ref<WebSocket> socket;
    std::shared_ptr<Wire> wire;
    std::string protocol;

    std::deque<std::string> queue;
    std::size_t queuedBytes = 0;
    bool isSending = false;

    State state = State::Connecting;
    Goodbye goodbye{}; // the first one
    double deadline;   // for connecting, then for closing
    double nextPing;
    double silenceEnd;
    Allowance reading;
    double restEnd; // of one who asks faster than he may
};
