#pragma once
#include "engine/net/WebServer.h"
#include "engine/text/Json.h"

#include <string>
#include <vector>

// A connection to a player's game, over which it asks and the server answers and tells.
class GuestLine : public Host {
public:
    explicit GuestLine(WebSocket& socket);

    Event<GuestLine&, const Json&> OnRequest; // a JSON object
    Event<GuestLine&> OnEnd;

    // What is said before the line is open waits until it is.
    void Send(const Json& message);
    // The same with the number of the request, by which the game knows what is answered.
    void Reply(const Json& request, Json reply);
    void Close(const std::string& reason);

    std::string Path() const override;

    std::string accountId;
    std::string host; // by which his game reaches this server
    int port = 0;

private:
    void Opened();
    void Read(const std::string& text);
    void End(const std::string& error);
    void EndInOrder(int code, const std::string& reason);

    Ref<WebSocket> socket;
    std::vector<std::string> early;
};
