#pragma once
#include "engine/net/WebSocket.h"
#include "engine/text/Json.h"
#include "game/net/InternalSocketStatus.h"
#include "game/net/WebResponse.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// One connection to the game server, for as long as somebody is signed in or sits at a table.
//
// Requests wait in a queue, which leaves at the pace that the server asks for. Each carries a number, and the
// reply with the same number goes to whoever asked. When the connection breaks, a new one is opened, again
// and again; what waited to be sent or replied to is given up then. One that was closed in order stays
// closed, unless it is to stay open and nobody has left.
class WebSocketProvider : public Host {
public:
    // The header tells the server who is there.
    WebSocketProvider(std::string_view name, std::string_view url, Header signinHeader,
                      bool forReconnecting = false);

    // Whoever stands between the player and the server may close it in order at any time. Then it is opened
    // again, but not if he has signed in elsewhere.
    bool staysOpen = false;

    Event<InternalSocketStatus> OnSocketStatusChanged;
    Event<const Json&> OnServerResponse; // every message, also a reply, after whoever had asked for it
    Event<> OnReloginNeeded;             // the server does not know the token
    Event<> OnSignedOut;                 // the player signed in elsewhere
    // Somebody has asked in vain: there is no line. He is to be told, but not before the next frame.
    Event<const ResponseAction&> OnUnanswered;

    InternalSocketStatus SocketStatus() const { return status; }
    bool IsOpen() const;
    bool IsOver() const { return isOver || isLeaving; } // it does not come back by itself

    void Send(std::string_view request, Json body = {}, const ResponseAction& response = {},
              const SendOptions& options = {});

    // Gives up what waits to be sent or replied to.
    void ClearLists();
    void StopSending();
    // Says goodbye, and stays closed.
    void CloseSocket();
    // Lets the server say it, once it has heard all. A line that breaks meanwhile, or is broken, is given up.
    void Leave();

    std::string Path() const override { return "connection " + name; }

private:
    struct QueuedRequest {
        int id;
        std::string name;
        std::string text;
        Callback<> onSend;
    };
    struct AwaitedReply {
        int id;
        double end; // of the wait, in real time
        std::vector<ResponseAction> actions;
        ResponseAction late;
    };

    void OpenSocket();
    void Opened();
    void Closed(int code, const std::string& reason);
    void Failed(const std::string& reason);
    void LoseSocket();
    Routine Reconnect();

    void ChangeStatus(InternalSocketStatus requested);

    bool JoinQueued(std::string_view request, const ResponseAction& response);
    void Await(int id, const ResponseAction& response, const ResponseAction& late = {});
    int NextId() const;
    void StartSending();
    Routine SendQueue();
    void SendNow(const QueuedRequest& request);

    void Read(const std::string& text);
    void Answer(std::int64_t id, const std::string& text);
    void Tell(const std::vector<ResponseAction>& actions, const WebResponse& answer);
    Routine EndWaits();
    void EndSignIn(bool isReloginNeeded, bool isSignedOut);

    const std::string name;
    const std::string url;
    const Header signinHeader;
    const class EngineLog& log;

    Own<WebSocket> socket;
    InternalSocketStatus status;
    bool isLeaving = false;
    bool isOver = false; // closed in order
    Handle reconnecting;

    std::vector<QueuedRequest> sendQueue;
    std::vector<AwaitedReply> responses;   // in the order of the requests
    std::vector<AwaitedReply> lateReplies; // whose wait is over
    Handle endingWaits;
    Handle sendingProcess;
};
