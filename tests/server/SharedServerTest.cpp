/*
 * Runs the server's real program in processes of its own and checks how one data folder is shared.
 * Sleeping processes stand for games, and their ids are handed over with --game. What the program
 * prints gives the address or the reason why it ended, while SharedServer looks at the same folder
 * from within the test. These tests use real time and real signals, so each process is killed and
 * reaped when its object goes.
 */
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
    // The words point into the command's own strings, which have to live until the spawn returns.
    // The null at the end closes the list.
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
        // Zero means that nothing is left to end. Without this check a second End, as from the
        // destructor, would send the signal to the test's own process group.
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
std::string OutputOf(const std::string& options, const std::filesystem::path& folder) {
    const std::string command = fmt::format("'{}' {} --data '{}' 2>&1", Program(), options, folder.string());
    FILE* output = popen(command.c_str(), "r");
    std::string text;
    // The end comes only when nobody holds the pipe any more, so a server that goes on in the
    // background must not keep this output open.
    for (int letter = 0; (letter = fgetc(output)) != EOF;) text += static_cast<char>(letter);
    pclose(output);
    return text;
}

std::string AddressFor(const Game& game, const DataFolder& folder) {
    return OutputOf(fmt::format("--port 0 --game {}", game.id), folder.path);
}

}

TEST(SharedServer, games_share_one_until_the_last_one_ends) {
    const DataFolder folder;
    Game first, second;
    const std::string address = AddressFor(first, folder);
    EXPECT_TRUE(address.starts_with("http://127.0.0.1:")) << address;
    EXPECT_EQ(AddressFor(second, folder), address);

    first.End();
    // Leaves the server time to notice that the first game is gone, so that the checks below do
    // not pass merely because it has not looked yet.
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
    // The temporary game lives until the whole expression is done, so its process is there while
    // the program is asked. The program ends its line with a newline, which AwaitAddress leaves
    // out.
    EXPECT_EQ(AddressFor(Game(), folder), address + "\n");

    EXPECT_THAT(OutputOf("--port 0", folder.path), testing::HasSubstr(address))
        << "nobody else has these accounts";
    const std::string port = address.substr(address.rfind(':') + 1);
    // A fresh folder here, so that only the port is in the way and not the accounts.
    EXPECT_THAT(OutputOf("--port " + port, DataFolder().path),
                testing::HasSubstr("Port " + port + " cannot be used"));
}

TEST(SharedServer, leaves_a_folder_to_others_that_was_there_before) {
    using std::filesystem::perms;
    const DataFolder folder;
    std::filesystem::permissions(folder.path, perms::all);
    const Process server({Program(), "--port", "0", "--data", folder.path.string()});
    EXPECT_NE(SharedServer(folder.path).AwaitAddress(), "");
    const auto rights = [&](const char* name) { return status(folder.path / name).permissions(); };
    // An empty name leads to the folder itself.
    EXPECT_EQ(rights(""), perms::all);
    EXPECT_EQ(rights("server.db"), perms::owner_read | perms::owner_write) << "the accounts are its own";
}

TEST(SharedServer, says_at_once_where_it_cannot_keep_its_data) {
    const DataFolder folder;
    Files::Write(folder.path / "file", "");
    std::filesystem::create_directories(folder.path / "full" / "server.db"); // where no file can be
    for (const char* place : {"file", "full"}) {
        // Process 1 runs as long as the system does, so it can stand for a game here.
        for (const char* options : {"--port 0", "--port 0 --game 1"}) {
            EXPECT_THAT(
                OutputOf(options, folder.path / place),
                testing::AnyOf(testing::HasSubstr("cannot be used"), testing::HasSubstr("does not start")))
                << options;
        }
    }
}

// Else a stranger could end it, since anybody can make it tell something.
TEST(SharedServer, goes_on_when_its_log_has_no_room_or_no_reader) {
    // Opened for reading and writing, the pipe does not wait for a partner. 65536 bytes fill it at
    // its usual size on Linux, and the next write would block.
    const char* const fullPipe = "mkfifo pipe; exec 2<> pipe; head -c 65536 /dev/zero >&2"; // nobody reads it
    for (const char* log : {"exec 2> /dev/full", "exec 2> >(:); wait $!", fullPipe}) {
        SCOPED_TRACE(log);
        const DataFolder folder;
        const std::string start = fmt::format("cd '{0}'; {1}; exec '{2}' --port 0 --data '{0}'",
                                              folder.path.string(), log, Program());
        // The last exec puts the server in the place of bash, so the id that Process kills is the
        // server's own.
        const Process server({"bash", "-c", start});
        EXPECT_NE(SharedServer(folder.path).AwaitAddress(), "") << "after its first line";
    }
}
