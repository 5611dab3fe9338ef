#include "server/SharedServer.h"
#include "engine/store/Files.h"
#include "tests/DataFolder.h"

#include <chrono>
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <vector>

namespace {

std::string Program() {
    return Files::ResourceFolder().parent_path() / "pipwright-server";
}

class Process {
public:
    explicit Process(std::vector<std::string> command) {
        std::vector<char*> words;
        for (std::string& word : command) words.push_back(word.data());
        words.push_back(nullptr);
        posix_spawnp(&id, words[0], nullptr, nullptr, words.data(), environ);
    }
    ~Process() { End(); }
    Process(const Process&) = delete;
    Process& operator=(const Process&) = delete;

    void End() {
        if (id == 0) return;
        kill(id, SIGKILL);
        waitpid(std::exchange(id, 0), nullptr, 0);
    }

    pid_t id = 0;
};

// A process that stands for a game.
struct Game : Process {
    Game() : Process({"sleep", "1000"}) {}
};

// What the server's program says until it ends.
std::string OutputOf(const std::string& options, const DataFolder& folder) {
    const std::string command =
        fmt::format("'{}' {} --data '{}' 2>&1", Program(), options, folder.path.string());
    FILE* output = popen(command.c_str(), "r");
    std::string text;
    for (int letter = 0; (letter = fgetc(output)) != EOF;) text += static_cast<char>(letter);
    pclose(output);
    return text;
}

std::string AddressFor(const Game& game, const DataFolder& folder) {
    return OutputOf(fmt::format("--port 0 --game {}", game.id), folder);
}

}

TEST(SharedServer, games_share_one_until_the_last_one_ends) {
    const DataFolder folder;
    Game first, second;
    const std::string address = AddressFor(first, folder);
    EXPECT_TRUE(address.starts_with("http://127.0.0.1:")) << address;
    EXPECT_EQ(AddressFor(second, folder), address);

    first.End();
    std::this_thread::sleep_for(std::chrono::seconds(5));
    SharedServer other(folder.path);
    EXPECT_TRUE(other.HasGames());
    EXPECT_FALSE(other.Claim()) << "it still runs for the second game";
    second.End();
    while (!other.Claim()) std::this_thread::sleep_for(std::chrono::milliseconds(100));
}

TEST(SharedServer, is_also_one_that_is_started_by_hand) {
    const DataFolder folder;
    const Process byHand({Program(), "--port", "0", "--data", folder.path.string()});
    const std::string address = SharedServer(folder.path).AwaitAddress();
    EXPECT_EQ(AddressFor(Game(), folder), address + "\n");

    EXPECT_THAT(OutputOf("--port 0", folder), testing::HasSubstr(address))
        << "nobody else has these accounts";
    const std::string port = address.substr(address.rfind(':') + 1);
    EXPECT_THAT(OutputOf("--port " + port, DataFolder()),
                testing::HasSubstr("Port " + port + " cannot be used"));
}
