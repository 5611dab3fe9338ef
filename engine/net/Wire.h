#pragma once
#include "engine/net/Url.h"
#include "engine/net/WebRequest.h"

#include <cstddef>
#include <functional>
#include <memory>
#include <string>

// The sockets as the library below gives them to us. They tell what happens and decide nothing: limits, pings
// and events are the matter of WebSocket, answers that of WebServer. Only who never says what he wants is cut
// here.
//
// Wire.cpp takes long to compile, so of the engine it includes this header alone, and this one only plain
// data.

// One end of a WebSocket connection.
class Wire {
public:
    // Who uses the wire. The calls come while the frame's traffic runs, Ended being the last.
    class User {
    public:
        virtual void Opened(const std::string& protocol) = 0;
        virtual void Heard() = 0; // any sign of life
        virtual void Received(const std::string& text) = 0;
        virtual void Sent() = 0;
        virtual void SaidGoodbye(int code, const std::string& reason) = 0; // the other side; Ended follows
        virtual void Ended(const std::string& error) = 0;

    protected:
        ~User() = default;
    };

    struct Terms {
        Headers headers;
        std::string protocol;
        std::size_t messageLimit;
    };

    static std::shared_ptr<Wire> Connect(const Url& url, const Terms& terms, std::shared_ptr<User> user);

    virtual ~Wire() = default;
    virtual void Send(std::string text) = 0; // one after the other: the next after Sent
    virtual void Ping() = 0;
    virtual void RestReading() = 0; // after what has just come
    virtual void GoOnReading() = 0;
    virtual void Close(int code, const std::string& reason) = 0;
    virtual void Cut() = 0; // the user hears nothing more
};

// Somebody who asks one of our servers something. The line is cut if this goes without an answer.
class Visit {
public:
    WebRequest request;
    bool wantsWebSocket = false;

    virtual ~Visit() = default;
    virtual void Answer(const WebAnswer& answer) = 0;
    virtual std::shared_ptr<Wire> Accept(const Wire::Terms& terms, std::shared_ptr<Wire::User> user) = 0;
};

// Where a server listens.
class Entrance {
public:
    using Receive = std::function<void(std::shared_ptr<Visit>)>;

    struct Terms {
        int port; // 0 takes a free one
        std::string address;
        std::string certificate; // none for plain lines
        std::string key;
        double patience; // seconds until a caller has said what he wants
        std::size_t bodyLimit;
    };

    // Throws if it is taken.
    static std::unique_ptr<Entrance> Open(const Terms& terms, Receive receive);
    // Whether a server in this process listens there, and its name need not be looked up.
    static bool IsOurs(const Url& url);

    virtual ~Entrance() = default;
    virtual int Port() const = 0;
};

// All wires and entrances together, as the frame's traffic moves them.
namespace Sockets {

bool Move();     // whether anything moved
bool KeepTime(); // whether anything was due
bool WaitForOthers();

// What they need of the engine. WireTraffic.cpp gives it.
namespace Surroundings {

void Join(); // from now on each frame moves the sockets
double Time();
const std::string& TrustedCertificates();
void Warn(const std::string& message);

}

}
