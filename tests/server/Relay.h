/*
 * Stands in front of a plain server and passes on what comes to its own https entrance. A request
 * goes through Ask to HandOn, which fetches the server's answer and completes the one already
 * returned. A web socket gets a Line, which opens a second socket to the server and carries texts
 * both ways.
 */
#pragma once
#include "engine/net/Certificates.h"
#include "engine/net/Http.h"
#include "engine/net/WebServer.h"
#include "tests/TestCertificate.h"

#include <fmt/format.h>
#include <string>
#include <utility>
#include <vector>

// What stands before a server for all the world: it speaks https and wss to the players' games, and plainly
// to the server, which it tells where they come from.
class Relay : public Host {
public:
    explicit Relay(std::string server) : server(std::move(server)) {
        Certificates::Trust(TestCertificate::certificate);
        entrance.Answer("/", this, &Relay::Ask);
        entrance.OnGuest.Add(this, &Relay::LetIn);
    }

    std::string Address() const { return entrance.Address("https"); }

private:
    // One player's line, in its two parts.
    struct Line : Host {
        Line(const std::string& server, WebGuest& newGuest) : guest(&newGuest.socket) {
            Headers headers;
            for (const char* name : {"auth", "game"}) {
                const std::string_view value = HeaderValue(newGuest.request.headers, name);
                if (!value.empty()) headers.push_back({name, std::string(value)});
            }
            host = Make<WebSocket>(WebSocketSettings{
                .url = "ws" + server.substr(4), .headers = headers, .protocol = newGuest.protocol});
            guest->OnMessage.Add(this, &Line::Ask);
            host->OnOpen.Add(this, &Line::SendEarly);
            host->OnMessage.Add(this, &Line::Tell);
        }
        // The player may speak before the socket to the server is open. What cannot be sent yet
        // waits in early, in its order, until SendEarly.
        void Ask(const std::string& text) {
            if (!host->Send(text)) early.push_back(text);
        }
        void SendEarly() {
            for (std::string& text : std::exchange(early, {})) host->Send(std::move(text));
        }
        // The player's socket is not owned here and may be gone; the text is then dropped.
        void Tell(const std::string& text) {
            if (guest) guest->Send(text);
        }

        Ref<WebSocket> guest;
        Own<WebSocket> host;
        std::vector<std::string> early;
    };

    AsyncResult<WebAnswer> Ask(const WebRequest& request) {
        const AsyncResult<WebAnswer> answer;
        Start(HandOn(fmt::format("{}{}?{}", server, request.path, request.query), request.address, answer));
        return answer;
    }
    // Takes its strings by value, since it goes on after Ask has returned and the request may be
    // gone.
    Routine HandOn(std::string url, std::string from, AsyncResult<WebAnswer> answer) {
        const HttpReply reply = co_await Http::Get(url, {{"X-Forwarded-For", from}});
        answer.Complete({.text = reply.text, .status = reply.status});
    }
    void LetIn(WebGuest& guest) { lines.push_back(Make<Line>(server, guest)); }

    const std::string server;
    WebServer entrance{
        WebServerSettings{.certificate = TestCertificate::certificate, .key = TestCertificate::key}};
    // Declared after the entrance, so the lines go before it when the relay is destroyed. Until
    // then each one stays, even if its player has left.
    std::vector<Own<Line>> lines;
};
