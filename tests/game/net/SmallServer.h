#pragma once
#include "engine/net/WebServer.h"
#include "engine/text/Json.h"

#include <deque>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// A game server that says what a test wants it to. It keeps what it was asked, and accepts each request
// unless it was told another reply.
class SmallServer : public Host {
public:
    SmallServer() { server.OnGuest.Add(this, &SmallServer::Welcome); }

    std::string Address() const { return server.Address("http") + "/"; }

    // The names of all requests since the last time.
    std::vector<std::string> TakeNames() {
        std::vector<std::string> names;
        for (const Json& request : std::exchange(requests, {})) names.push_back(request["msg"].Text());
        return names;
    }

    void Say(const std::string& text) { guest->Send(text); }

    WebServer server{WebServerSettings{}};
    Ref<WebSocket> guest; // the last one
    int guests = 0;
    WebRequest upgrade; // how he introduced himself
    std::vector<Json> requests;
    std::map<std::string, Json, std::less<>> replies; // by the request's name; a missing one is no reply
    bool isSilent = false;                            // replies to nothing

private:
    void Welcome(WebGuest& newGuest) {
        guest = &newGuest.socket;
        ++guests;
        upgrade = newGuest.request;
        guest->OnMessage.Add(this, &SmallServer::Read);
    }
    void Read(const std::string& text) {
        const Json request = Json::Parse(text);
        requests.push_back(request);
        const auto other = replies.find(request["msg"].Text());
        Json reply = other == replies.end() ? Json::Parse(R"({"code":0})") : other->second;
        if (isSilent || reply.IsMissing()) return;
        reply.Set("msgId", request["msgId"]);
        guest->Send(reply.Print());
    }
};
