#pragma once
#include "engine/net/WebRequest.h"
#include "engine/net/WebSocket.h"
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Event.h"
#include "engine/scene/Host.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Entrance;
class Visit;

// Somebody who wants to open a WebSocket. Let in unless a handler refuses.
struct WebGuest {
    const WebRequest& request;
    WebSocket& socket;    // the server keeps it until it ends; hold it by Ref
    std::string protocol; // the first one it asked for
    int refusal = 0;      // an HTTP status, 403 for example, turns it away
};

struct WebServerSettings {
    int port = 0; // 0 takes a free one
    std::string address = "127.0.0.1";
    std::string certificate = {}; // with a certificate and its key (PEM texts) it speaks https and wss
    std::string key = {};
    WebSocketLimits limits = {.pingInterval = 0, .silence = 30};
    double request = 10;         // seconds of real time until somebody has said what he wants
    std::size_t body = 32 << 20; // bytes that come with a request
};

// A server for plain requests and WebSockets on one port. Like the sockets it works in the first step of a
// frame, so a game and its server can play in one process, on one clock.
//
//     server = Make<WebServer>(WebServerSettings{});
//     server->Answer("/init", this, &GameServer::Init);        // WebAnswer Init(const WebRequest&)
//     server->OnGuest.Add(this, &GameServer::Welcome);         // void Welcome(WebGuest&)
//     Http::Get(server->Address("http") + "/init");
//
// Destroying it cuts all its connections.
class WebServer : public Host {
public:
    explicit WebServer(WebServerSettings settings); // throws if the port is taken
    ~WebServer() override;

    // Who answers requests for a path, or for all that begins with it if it ends in '/'. The longest one
    // counts. An operation that gives an AsyncResult may answer later; a cancelled one cuts the line.
    template<class T>
    void Answer(std::string path, T* target, WebAnswer (T::*operation)(const WebRequest&));
    template<class T>
    void Answer(std::string path, T* target, AsyncResult<WebAnswer> (T::*operation)(const WebRequest&));

    Event<WebGuest&> OnGuest;

    int Port() const;
    std::string Address(std::string_view scheme) const; // "ws" gives "ws://127.0.0.1:40123"

private:
    using Responder = std::function<AsyncResult<WebAnswer>(const WebRequest&)>;
    struct Asked {
        std::shared_ptr<Visit> visit;
        AsyncResult<WebAnswer> answer;
    };

    void AddResponder(std::string path, Responder responder);

    void Receive(const std::shared_ptr<Visit>& visit);
    void LetIn(Visit& visit);
    void Ask(const std::shared_ptr<Visit>& visit);
    const Responder* FindResponder(const std::string& path) const;
    void SendAnswers(const AsyncResult<WebAnswer>& ready);
    void Forget(WebSocket& guest);

    const WebServerSettings settings;
    std::map<std::string, Responder> responders;
    std::vector<Asked> asked;
    std::vector<Own<WebSocket>> guests;
    std::unique_ptr<Entrance> entrance;
};

template<class T>
void WebServer::Answer(std::string path, T* target,
                       AsyncResult<WebAnswer> (T::*operation)(const WebRequest&)) {
    AddResponder(std::move(path), [target = Ref<T>(target), operation](const WebRequest& request) {
        return ((*target).*operation)(request);
    });
}

template<class T>
void WebServer::Answer(std::string path, T* target, WebAnswer (T::*operation)(const WebRequest&)) {
    AddResponder(std::move(path), [target = Ref<T>(target), operation](const WebRequest& request) {
        AsyncResult<WebAnswer> answer;
        answer.Complete(((*target).*operation)(request));
        return answer;
    });
}
