#include "engine/net/Certificates.h"
#include "engine/net/WebServer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "tests/LogLines.h"
#include "tests/TestCertificate.h"
#include "tests/engine/net/RawServer.h"

#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Writes down what one end of a connection tells.
struct Diary : Host {
    std::vector<std::string> lines;

    void Follow(WebSocket& socket) {
        socket.OnOpen.Add(this, &Diary::Open);
        socket.OnMessage.Add(this, &Diary::Message);
        socket.OnError.Add(this, &Diary::Error);
        socket.OnClosed.Add(this, &Diary::Closed);
    }
    std::vector<std::string> Take() { return std::exchange(lines, {}); }

private:
    void Open() { lines.push_back("open"); }
    void Message(const std::string& text) { lines.push_back(text); }
    void Error(const std::string& text) { lines.push_back("error: " + text); }
    void Closed(int code, const std::string& reason) { lines.push_back(fmt::format("closed {} {}", code, reason)); }
};

// A server with one table, at which every text is repeated.
struct Table : Host {
    explicit Table(WebServerSettings settings = {}) : server(std::move(settings)) {
        server.OnGuest.Add(this, &Table::Welcome);
    }
    void Welcome(WebGuest& guest) {
        path = guest.request.path;
        token = HeaderValue(guest.request.headers, "auth");
        protocol = guest.protocol;
        guest.refusal = refusal;
        last = &guest.socket;
        diary.Follow(*last);
        if (repeats) last->OnMessage.Add(this, &Table::Repeat);
    }
    void Repeat(const std::string& text) { last->Send("again " + text); }

    WebServer server;
    Ref<WebSocket> last;
    Diary diary;
    std::string path;
    std::string token;
    std::string protocol;
    int refusal = 0;
    bool repeats = true;
};

// A player's end.
struct Player : Diary {
    explicit Player(std::string url, WebSocketLimits limits = {})
        : socket(Make<WebSocket>(WebSocketSettings{.url = std::move(url), .limits = limits})) {
        Follow(*socket);
    }
    Own<WebSocket> socket;
};

class WebSocketTest : public testing::Test {
protected:
    WebSocketTest() { Clock::UseSteps(); }

    static void Frame(double seconds = 0.1) { Frames::Run(seconds); }
};

}

TEST_F(WebSocketTest, a_client_and_a_server_in_one_process_always_talk_within_one_frame) {
    Certificates::Trust(TestCertificate::certificate);
    Table plain;
    Table enciphered({.certificate = TestCertificate::certificate, .key = TestCertificate::key});
    const std::string addresses[] = {plain.server.Address("ws"), enciphered.server.Address("wss")};
    for (int round = 0; round < 100; ++round) {
        for (const std::string& address : addresses) {
            Player player(address);
            EXPECT_THAT(player.Take(), IsEmpty());
            Frame();
            ASSERT_THAT(player.Take(), ElementsAre("open")) << address;
            player.socket->Send("6-6");
            player.socket->Send("6-4");
            Frame();
            ASSERT_THAT(player.Take(), ElementsAre("again 6-6", "again 6-4")) << address;
            player.socket->Close(1000, "closeMe");
            Frame();
            ASSERT_THAT(player.Take(), ElementsAre("closed 1000 closeMe")) << address;
        }
    }
}
