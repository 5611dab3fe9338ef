#pragma once
#include "engine/net/Url.h"
#include "engine/net/WebServer.h"
#include "engine/text/Json.h"
#include "server/GuestLog.h"
#include "server/Mischief.h"
#include "server/RequestBody.h"

#include <string>
#include <utility>
#include <vector>

// A connection to a player's game, over which it asks and the server answers and tells.
class GuestLine : public Host {
public:
    GuestLine(WebSocket& socket, Mischief& mischief, GuestLog& log, std::string home);

    Event<GuestLine&, const Json&> OnRequest; // a JSON object
    Event<GuestLine&> OnProven;               // it is his, as his game has said
    Event<GuestLine&> OnEnd;

    // Leaves at the end of the frame, when all that it tells of is kept, or as soon as the line is open.
    void Send(const Json& message);
    // The same with the number of the request, by which the game knows what is answered.
    void Reply(const Json& request, Json reply);
    // His game is told so, and the log gets one line.
    void Refuse(const Json& request, const Refusal& refusal);
    void Close(const std::string& reason);
    void Cut(); // without a goodbye
    // Nobody listens any more, and his game has been told why: it has a moment to go by itself.
    void Dismiss();
    // Anybody can name a player and his table. His game has a moment to prove that it is his.
    void AwaitProof();
    void Prove();

    // A line in the server's log, if his home has not filled it yet.
    template<class... Args>
    void Note(fmt::format_string<Args...> text, Args&&... args) {
        log.Write(home, text, std::forward<Args>(args)...);
    }

    // Where his game finds the tables: on this server too.
    Json GameServerAddress() const;

    std::string Path() const override { return "line of " + accountId; }

    const std::string home; // one for all phones of a home or a school
    std::string accountId;  // as his game says, until it has shown a token
    std::string token;      // with which he has come to the menu
    std::string phone;      // each player is on one at a time
    Url address;            // by which his game reaches this server

private:
    void Read(const std::string& text);
    void Break(const std::string& error);
    void End(int code, const std::string& reason);

    Routine EndSoon();
    Routine CutLater();
    Routine SendAtEndOfFrame();
    void SendWaiting();
    void SendNow(std::string text);
    Routine SendLater(std::string text, double delay);
    void CountMessage();

    Ref<WebSocket> socket;
    std::vector<std::string> waiting;
    Handle sending;
    Handle leaving;
    Handle proving;
    Mischief& mischief;
    GuestLog& log;
    std::string overtaken;
};
