// One player who asks and asks.
#include "engine/net/Http.h"
#include "tests/LogLines.h"
#include "tests/server/ServerTest.h"

namespace {

class FloodTest : public ServerTest {
protected:
    // How many of so many have an account after some seconds.
    std::size_t Register(std::size_t guests, double seconds, const std::string& address = "") {
        std::vector<HttpResult> replies;
        for (std::size_t i = 0; i < guests; ++i) {
            replies.push_back(
                Http::Get(server->Address() + "/user/register/guest", {{"X-Forwarded-For", address}}));
        }
        Wait(seconds);
        return static_cast<std::size_t>(std::ranges::count_if(replies, [](const HttpResult& reply) {
            return reply.IsDone() && Json::Parse(reply.Value().text).Has("token");
        }));
    }
};

}

TEST_F(FloodTest, is_read_no_faster_than_ten_requests_a_second) {
    const Own<ScriptedPlayer> eve = Guest("Eve");
    const std::size_t before = eve->replies.size();
    for (int i = 0; i < 1000; ++i) eve->Ask("profile");
    Wait(10);
    EXPECT_NEAR(static_cast<double>(eve->replies.size() - before), 50 + 10 * 10, 5);
}

TEST_F(FloodTest, leaves_room_in_the_log) {
    const LogLines log;
    const Own<ScriptedPlayer> eve = Guest("Eve");
    const std::string text(4000, 'x');
    for (int i = 0; i < 40; ++i) eve->Ask("debugLog", Json::Object().Add("place", text).Add("log", text));
    Wait(60);
    std::size_t size = 0;
    for (const std::string& line : log.lines) size += line.size();
    EXPECT_LT(size, 10 * 1100);
}

TEST_F(FloodTest, of_new_guests_has_to_wait_while_those_of_other_networks_come_in) {
    Stop();
    server =
        Make<GameServer>(GameServerSettings{.data = folder.path / "relayed", .relay = "X-Forwarded-For"});
    EXPECT_EQ(Register(100, 1, "2001:db8::7"), 100) << "a school";
    EXPECT_NEAR(static_cast<double>(Register(100, 12, "10.0.0.1, 2001:db8::8")), 8, 2) << "one each second";
    EXPECT_EQ(Register(1, 1, "2001:db8::8, 10.0.0.1"), 1) << "the relay names the last one";
}
