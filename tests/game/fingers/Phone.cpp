/*
 * Runs a game in another process and talks to it over a pair of sockets. The constructor forks a
 * process that stands by, and this forks one game after another; each game first hears a
 * PhoneState as JSON, then orders, which it answers with its news. Each order except End gets one
 * answer, so Send and Hear have to stay paired, and no other order may be sent between BeginFrame
 * and EndFrame. A game that breaks down is reported in place of its answer, and the next
 * BeginFrame starts a new one.
 */
#include "tests/game/fingers/Phone.h"

#include "engine/net/Traffic.h"
#include "engine/scene/Random.h"
#include "engine/store/Files.h"
#include "game/basics/LogProvider.h"
#include "tests/game/fingers/Chance.h"

#include <array>
#include <csignal>
#include <cstring>
#include <fcntl.h>
#include <fstream>
#include <gtest/gtest.h>
#include <stdexcept>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {

constexpr unsigned longestFrame = 60;   // in real seconds, then the game hangs
constexpr double longestStep = 1 / 3.0; // however long the phone was asleep
// A longer message would lose its end, since recv drops what does not fit into the buffer.
constexpr std::size_t longestMessage = 1 << 17;
constexpr std::string_view crash = "!"; // begins the message of a game that has ended by itself

// What any check of the tests says.
class Listener : public testing::EmptyTestEventListener {
public:
    explicit Listener(TriedGame& game) : game(game) {}

    void OnTestPartResult(const testing::TestPartResult& result) override {
        if (!result.failed()) return;
        const fs::path file(result.file_name() ? result.file_name() : "");
        game.AddFault(fmt::format("{} at line {}", file.filename().string(), result.line_number()),
                      result.message());
    }

private:
    TriedGame& game;
};

// The sanitizers write lines like these about what they find. A later one replaces an earlier one;
// without any, the signal decides, and SIGALRM comes from the alarm that Serve sets for each
// order.
std::string ReasonOf(int status, const fs::path& log) {
    std::string reason = WIFSIGNALED(status) && WTERMSIG(status) == SIGALRM ? "it hangs" : "a crash";
    std::string line;
    for (std::ifstream file(log); std::getline(file, line);) {
        if (line.starts_with("SUMMARY:") || line.find("runtime error:") != line.npos) reason = line;
    }
    return reason;
}

}

Phone::Phone(const fs::path& log) {
    std::array<int, 2> ends{};
    // SOCK_SEQPACKET keeps messages apart, so one recv takes what one send gave, and no lengths
    // have to be sent along.
    if (socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends.data()) != 0)
        throw std::runtime_error("no line to the phone");
    line = ends[0];
    if (fork() != 0) {
        close(ends[1]);
        return;
    }
    close(ends[0]);
    // Does not return, or the child would go on with the tests as a second copy of them.
    StandBy(ends[1], log);
}

// --- Here

void Phone::Send(Order order, const std::string& text) const {
    order.time = Clock::RealTime();
    // The raw bytes will do, as the reader is a fork of this same program and copies them back
    // into an Order.
    std::string message(reinterpret_cast<const char*>(&order), sizeof order);
    message += text;
    if (send(line, message.data(), message.size(), MSG_NOSIGNAL) < 0)
        throw std::runtime_error("the phone is gone");
}

void Phone::Hear() {
    static std::array<char, longestMessage> bytes;
    const ssize_t size = recv(line, bytes.data(), bytes.size(), 0);
    if (size < 0) throw std::runtime_error("the phone is gone");
    const std::string_view text(bytes.data(), static_cast<std::size_t>(size));
    if (text.starts_with(crash)) {
        glance = {};
        faults.push_back({std::string(text.substr(crash.size())), ""});
        isRunning = false;
    } else if (text.size() > 1) {
        glance = {};
        Json::Parse(text).To(glance);
        wins.insert(wins.end(), glance.wins.begin(), glance.wins.end());
        faults.insert(faults.end(), glance.faults.begin(), glance.faults.end());
    } else {
        // A single space means no news: the last glance stays as it is, but these two do not
        // outlast an answer that says nothing of them.
        glance.wrongBalance.clear();
        glance.lostGift.clear();
    }
}

void Phone::Start() {
    isRunning = true;
    asleepSince.reset();
    PhoneState now = state;
    now.date = Clock::UtcNow().time_since_epoch().count();
    // With a seed of 7 the third start gets 7003. So each start differs from the one before, and a
    // repeated run gets the same seeds again. The copy leaves the seed in state as it was.
    now.seed = state.seed * 1000 + ++starts;
    const std::string text = Json::Write(now);
    if (send(line, text.data(), text.size(), MSG_NOSIGNAL) < 0) throw std::runtime_error("the phone is gone");
}

void Phone::BeginFrame(double seconds) {
    if (asleepSince || (!isRunning && Clock::RealTime() < nextStart)) return;
    if (!isRunning) Start();
    Send({Order::Kind::Frame, seconds});
}

void Phone::EndFrame() {
    // The same phones that got an order in BeginFrame are heard here. To wait for one that got
    // none would take forever.
    if (isRunning && !asleepSince) Hear();
}

void Phone::Do(const Deed& deed) {
    if (!isRunning || asleepSince) return;
    Send({Order::Kind::Deed}, deed.ToString());
    Hear();
}

void Phone::Kill(double seconds) {
    nextStart = Clock::RealTime() + seconds;
    // The game leaves without an answer, so nothing is heard after this.
    if (isRunning) Send({Order::Kind::End});
    isRunning = false;
    asleepSince.reset();
    glance = {};
}

void Phone::FallAsleep() {
    if (!isRunning || asleepSince) return;
    // Has to come before asleepSince is set, because Do ignores a phone that is asleep.
    Do({.kind = Deed::Kind::Asleep});
    asleepSince = Clock::RealTime();
}

void Phone::WakeUp() {
    if (!asleepSince) return;
    // Emptied at once, since BeginFrame does nothing for a phone that is asleep. After 90 seconds
    // the game is told of all 90, but the frame that follows lasts only a third of a second.
    const double seconds = Clock::RealTime() - *std::exchange(asleepSince, std::nullopt);
    Send({Order::Kind::WakeUp, seconds});
    Hear();
    BeginFrame(std::min(seconds, longestStep));
    EndFrame();
}

// --- In the phone

// Each start of the game is a process of its own, as on a phone.
void Phone::StandBy(int line, const fs::path& log) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    const int file = open(log.c_str(), O_WRONLY | O_CREAT | O_APPEND, 0600);
    dup2(file, STDOUT_FILENO);
    dup2(file, STDERR_FILENO);
    while (true) {
        const int game = fork();
        if (game == 0) {
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            Serve(line);
        }
        int status = 0;
        waitpid(game, &status, 0);
        // It has left by an End order, and nobody waits for an answer.
        if (status == 0) continue;
        const std::string reason = std::string(crash) + ReasonOf(status, log);
        if (send(line, reason.data(), reason.size(), MSG_NOSIGNAL) < 0) _exit(1);
    }
}

void Phone::Serve(int line) {
    std::array<char, longestMessage> bytes;
    const auto hear = [&] {
        const ssize_t size = recv(line, bytes.data(), bytes.size(), 0);
        if (size <= 0) pause(); // who has started it is gone, and takes it along
        return std::string_view(bytes.data(), static_cast<std::size_t>(size));
    };
    LogProvider::Factory().Level = std::getenv("PIPWRIGHT_LOG") ? LogLevel::All : LogLevel::Warn;
    PhoneState state;
    if (!Json::Parse(hear()).To(state)) _exit(1);

    // Seed, folder and date are set before the game is made, so that it finds them from its first
    // moment.
    Chance::Seed(static_cast<unsigned>(state.seed));
    Traffic::WaitForNobody();
    Files::SetDataFolder(state.folder);
    Clock::UseSteps(Clock::Utc(Clock::Ticks(state.date)));
    const Own<TriedGame> game = Make<TriedGame>(state);
    testing::TestEventListeners& listeners = testing::UnitTest::GetInstance()->listeners();
    delete listeners.Release(listeners.default_result_printer());
    // The list of listeners owns the new one. It refers to the game, which lives as long as the
    // loop below.
    listeners.Append(new Listener(*game));
    bool hasLogged = false;
    Log::AddListener([&](Log::Level level, std::string_view text) {
        hasLogged = true;
        if (level == Log::Level::Error) game->AddFault(fmt::format("in the log: {}", text.substr(0, 200)));
    });
    while (true) {
        const std::string_view message = hear();
        Order order{};
        std::memcpy(&order, message.data(), sizeof order);
        alarm(longestFrame);
        switch (order.kind) {
        case Order::Kind::Frame: game->RunFrame(order.seconds); break;
        case Order::Kind::Deed:
            // A deed that cannot be read is left out, but the order is still answered, as Do waits
            // for that.
            if (const auto deed = Deed::Read(std::string(message.substr(sizeof order)))) game->Do(*deed);
            break;
        case Order::Kind::WakeUp: game->WakeUp(order.seconds); break;
        case Order::Kind::End: _exit(0);
        }
        // The time stands below the lines it belongs to, and only where something was logged.
        if (std::exchange(hasLogged, false)) fmt::print(stderr, "--- {:.1f}\n", order.time);
        std::string news = game->News();
        // An empty message would look to recv like the end of the line.
        if (news.empty()) news = " ";
        send(line, news.data(), news.size(), MSG_NOSIGNAL);
    }
}
