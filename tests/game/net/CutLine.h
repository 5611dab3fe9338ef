#pragma once
#include "engine/net/WebServer.h"
#include "engine/scene/Clock.h"
#include "engine/text/Json.h"

#include <regex>
#include <string>
#include <utility>
#include <vector>

// A bad line between a player's game and a table of the server, or its menu. It cuts itself once, at the
// message that a test names, and holds from then on.
class CutLine : public Host {
public:
    explicit CutLine(std::string table) : table(std::move(table)) {
        entrance.OnGuest.Add(this, &CutLine::Connect);
    }

    Event<const Json&> OnMove; // a tile that the player lays, and of which the table hears
    bool hidesRounds = false;  // their numbers and points, which other servers do not tell

    std::string Address() const { return entrance.Address("http"); }

    // Either that message is the last one to arrive, or the first one that does not.
    void CutAt(int message, bool isLost) {
        messages = 0;
        lastMessage = message;
        isLastLost = isLost;
    }
    // What comes from now on is lost, and nobody notices until the line is cut.
    void FallSilent() { isCut = true; }
    bool WasCut() const { return messages >= lastMessage; }
    // Nobody comes through for so many seconds.
    void Cut(double seconds = 0) {
        backAt = Clock::RealTime() + seconds;
        if (guest) guest->Drop();
        if (host) host->Drop();
        guest = nullptr;
    }

private:
    void Connect(WebGuest& newGuest) {
        constexpr int isUnavailable = 503;
        newGuest.refusal = Clock::RealTime() < backAt ? isUnavailable : 0;
        if (newGuest.refusal != 0) return;
        guest = &newGuest.socket;
        guest->OnMessage.Add(this, &CutLine::Ask);
        guest->OnClosed.Add(this, &CutLine::CloseHost);
        host = Make<WebSocket>(WebSocketSettings{
            .url = "ws" + table.substr(4),
            .headers = {{"game", std::string(HeaderValue(newGuest.request.headers, "game"))},
                        {"auth", std::string(HeaderValue(newGuest.request.headers, "auth"))}},
            .protocol = newGuest.protocol});
        host->OnOpen.Add(this, &CutLine::Opened);
        host->OnMessage.Add(this, &CutLine::Tell);
        host->OnClosed.Add(this, &CutLine::CloseGuest);
        host->OnError.Add(this, &CutLine::DropGuest);
        isCut = false;
    }
    void Opened() {
        for (std::string& text : std::exchange(early, {})) host->Send(std::move(text));
    }
    void Ask(const std::string& text) {
        if (!Passes(text)) return;
        if (const Json request = Json::Parse(text); request["msg"].Text() == "putBone") OnMove.Raise(request);
        if (host->IsOpen()) {
            host->Send(text);
        } else {
            early.push_back(text);
        }
    }
    void Tell(const std::string& text) {
        if (!Passes(text)) return;
        static const std::regex rounds(R"x("round(Number|Points)":-?[0-9]+,)x");
        guest->Send(hidesRounds ? std::regex_replace(text, rounds, "") : text);
    }

    void CloseHost(int code, const std::string& reason) { host->Close(code, reason); }
    void CloseGuest(int code, const std::string& reason) {
        if (guest) guest->Close(code, reason);
    }

    void DropGuest(const std::string&) {
        if (guest) guest->Drop();
    }

    // What only keeps the line alive does not count.
    bool Passes(const std::string& text) {
        if (isCut) return false;
        if (text.find(R"("pi")") != text.npos || text.find(R"("pong")") != text.npos) return true;
        if (++messages != lastMessage) return true;
        isCut = true;
        CallLater(0, [this] { Cut(); }); // once the last message has arrived
        return !isLastLost;
    }

    const std::string table;
    WebServer entrance{WebServerSettings{}};
    Ref<WebSocket> guest;
    Own<WebSocket> host;
    std::vector<std::string> early;
    int messages = 0;
    int lastMessage = 0;
    bool isLastLost = false;
    bool isCut = false;
    double backAt = 0;
};
