/*
 * Checks that a slow or failing look-up of a host's name does not hold up the frames, by putting
 * its own getaddrinfo in front of the system's. For each name the test opens a WebSocket and asks
 * over HTTP, runs frames on a stepped clock, and compares the words the two end with. A look-up of
 * slow.test blocks until the test fulfils a shared promise at its very end.
 */
#include "engine/net/Http.h"
#include "engine/net/WebServer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"

#include <dlfcn.h>
#include <fmt/format.h>
#include <future>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <netdb.h>
#include <string_view>

namespace {

// Never destroyed: a look-up may outlast the test.
std::promise<void>& patience = *new std::promise<void>;
// Shared, as the socket and the HTTP request may both be waiting for this one answer.
const std::shared_future<void>& slowAnswer = *new std::shared_future<void>(patience.get_future());

struct Guest : Host {
    std::string heard;

    void Open() { heard = "open"; }
    void Error(const std::string& text) { heard = text; }
};

}

// Stands in for the system's look-up of names, as the network would answer: "table.test" is this machine,
// "slow.test" takes as long as a test likes, and no other name ending in ".test" is known.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** found) {
    // RTLD_NEXT finds the definition that comes after this one; a plain call by name would end up
    // here again.
    static const auto lookUp = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    const std::string_view asked = name ? name : "";
    if (!asked.ends_with(".test")) return lookUp(name, service, hints, found);
    if (asked == "slow.test") slowAnswer.wait();
    return asked == "table.test" ? lookUp("127.0.0.1", service, hints, found) : EAI_NONAME;
}

TEST(Name, is_looked_up_while_the_game_goes_on) {
    Clock::UseSteps();
    WebServer server({});
    struct Case {
        const char* name;
        const char* socket;
        const char* request;
    };
    const Case cases[] = {
        {"table.test", "open", "the server answered with status 404"},
        {"unknown.test", "Host not found (authoritative)", "Could not resolve host: unknown.test"},
        {"slow.test", "no connection within 2 seconds", "no answer within 2 seconds"},
    };
    for (const Case& asked : cases) {
        Guest guest;
        const std::string place = fmt::format("{}:{}", asked.name, server.Port());
        WebSocket socket({.url = "ws://" + place, .limits = {.connect = 2}});
        socket.OnOpen.Add(&guest, &Guest::Open);
        socket.OnError.Add(&guest, &Guest::Error);
        const HttpResult result = Http::Get("http://" + place, {}, {.seconds = 2});
        // Ten frames of 0.25 make 2.5 seconds, enough to pass the limit of 2 that slow.test runs
        // into.
        for (int i = 0; i < 10; ++i) Frames::Run(0.25);
        EXPECT_EQ(guest.heard, asked.socket);
        EXPECT_EQ(result.Value().error, asked.request);
    }
    // Lets go of the look-ups of slow.test that still wait.
    patience.set_value();
}
