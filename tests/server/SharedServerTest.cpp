#include "server/SharedServer.h"
#include "engine/store/Files.h"
#include "tests/DataFolder.h"

#include <chrono>
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace {

// A process that stands for a game.
class Game {
public:
    Game() {
        std::string name = "sleep";
        std::string time = "100";
        char* arguments[] = {name.data(), time.data(), nullptr};
        posix_spawnp(&process, name.c_str(), nullptr, nullptr, arguments, environ);
    }
    void End() const {
        kill(process, SIGKILL);
        waitpid(process, nullptr, 0);
    }

    pid_t process = 0;
};

// What the server's program says to a game that asks for it.
std::string AddressFor(const Game& game, const DataFolder& folder) {
    const std::filesystem::path program = Files::ResourceFolder().parent_path() / "pipwright-server";
    const std::string command = fmt::format("'{}' --port 0 --game {} --data '{}'", program.string(),
                                            game.process, folder.path.string());
    FILE* output = popen(command.c_str(), "r");
    char line[100] = "";
    EXPECT_TRUE(fgets(line, sizeof(line), output));
    pclose(output);
    return line;
}

}

TEST(SharedServer, games_share_one_until_the_last_one_ends) {
    const DataFolder folder;
    const Game first, second;
    const std::string address = AddressFor(first, folder);
    EXPECT_TRUE(address.starts_with("http://127.0.0.1:")) << address;
    EXPECT_EQ(AddressFor(second, folder), address);

    first.End();
    std::this_thread::sleep_for(std::chrono::seconds(5));
    SharedServer other(folder.path);
    EXPECT_TRUE(other.HasGames());
    EXPECT_FALSE(other.Claim()) << "it still runs for the second game";
    second.End();
    bool hasEnded = false;
    for (int i = 0; i < 300 && !(hasEnded = other.Claim()); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    EXPECT_TRUE(hasEnded);
}
