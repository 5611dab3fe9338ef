// Whether one server holds a crowd, also while somebody in it does his worst: `./play --benchmark crowd`. The
// players sit at tables, play as fast as the server lets them, and note how long it takes to answer. The
// server is a process of its own, as are those who share the work of the players. The program itself takes
// another number of players, and the seconds that each way to disturb them lasts.
#include "engine/scene/Frames.h"
#include "game/basics/LogProvider.h"
#include "server/SharedServer.h"
#include "tests/DataFolder.h"
#include "tests/server/ScriptedPlayer.h"
#include "tests/speed/Process.h"
#include "tests/speed/Report.h"

#include <array>
#include <atomic>
#include <chrono>
#include <cstdlib>
#include <deque>
#include <fmt/format.h>
#include <list>
#include <optional>
#include <sqlite3.h>
#include <sys/mman.h>
#include <sys/resource.h>
#include <thread>

namespace {

using Time = std::chrono::steady_clock;

constexpr int usualCrowd = 4000;
// Each process plays every fourth number, as process 1 does with 1, 5, 9 and so on. Board keeps
// one counter of seated players for each of them.
constexpr int processes = 4;
// Each guest waits a random part of this before he registers, so 4000 of them come at about 133 a
// second.
constexpr double arrival = 30; // seconds in which the crowd comes
constexpr std::chrono::seconds longestArrival(300);
constexpr int usualPhase = 10;          // seconds
constexpr std::chrono::seconds rest(3); // after which the last way no longer counts
constexpr double patience = 10;         // seconds until a player's game gives up an answer
constexpr double timeBetweenPis = 2;
// The first pi at a table and then every fifth is followed by a question for the profile. With two
// seconds between them that is one about every ten seconds.
constexpr int pisForProfile = 5;
constexpr const char* room = "573586ead33b868bc1134654";
constexpr double largestLog = 100; // megabytes of it beside the server's file

// --- What all processes see

enum Phase {
    // Also set in the pauses between two ways to disturb. Answers to questions asked then land in
    // a row that the report does not read.
    Arrival,
    Quiet,
    Questions,
    DearQuestions,
    Logs,
    Refusals,
    Guests,
    Lines,
    DeafLines,
    Strangers,
    OpenQuery, // the last one: the log beside the file grows meanwhile
    Count
};
// Read by the number of the phase, so both lists must keep the same order. Each text follows the
// number of players in its line of the report.
constexpr std::array<std::string_view, Phase::Count> phaseNames = {
    "",
    "",
    ", one of whom asks for his rank without end",
    ", one of whom asks for what costs the server most",
    ", one of whom fills its log",
    ", one of whom asks for what it refuses",
    ", while one registers guests without end",
    ", one of whom comes in without end",
    ", one of whom asks over many lines and reads nothing",
    ", while somebody without an account opens lines without end",
    ", while somebody leaves a query open in its file",
};

// It lies in memory that the processes share, hence the atomics. The measuring process sets the
// phase, each process of players writes its own place in atTable, and all of those add to answers.
// Nothing in it may point into the memory of a single process.
struct Board {
    std::atomic<int> phase = Phase::Arrival;
    std::array<std::atomic<int>, processes> atTable{};
    // By the milliseconds that they took; the last ones took longer or never came.
    std::array<std::array<std::atomic<int>, 1001>, Phase::Count> answers{};

    int AtTable() const {
        int all = 0;
        for (const std::atomic<int>& some : atTable) all += some;
        return all;
    }
    void Note(int inPhase, double milliseconds) {
        std::array<std::atomic<int>, 1001>& times = answers[static_cast<std::size_t>(inPhase)];
        // Whole milliseconds choose the counter: 12.7 goes to 12, and 1000 or more to the last
        // one.
        ++times[std::min(static_cast<std::size_t>(milliseconds), times.size() - 1)];
    }
    // Milliseconds in which so many of all have come.
    double Part(Phase inPhase, double part) const {
        const std::array<std::atomic<int>, 1001>& times = answers[inPhase];
        int all = 0;
        for (const std::atomic<int>& some : times) all += some;
        // Counts down until the share is used up. Of 100 answers with a part of 0.99, 99 are left;
        // counters of 60, 38 and 2 leave 39, 1 and -1, so it stops at counter 2 and the result is
        // 3.
        double left = part * all;
        std::size_t time = 0;
        while (time + 1 < times.size() && (left -= times[time]) > 0) ++time;
        // The upper end of the counter, as its answers took less than that. 1001 therefore means a
        // second or longer.
        return static_cast<double>(time + 1);
    }
};

Board& MakeBoard() {
    // Has to happen before the processes fork, for only then do they inherit the same pages. With
    // MAP_SHARED each sees what the others write.
    void* shared = mmap(nullptr, sizeof(Board), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    return *new (shared) Board;
}

// --- The players

// Each has an address of his own.
std::string HomeOf(int number) {
    // Three bytes of the number fill the address: 4000 becomes 10.0.15.160. Numbers must stay
    // below 1 << 24 for that.
    return fmt::format("10.{}.{}.{}", number >> 16, number >> 8 & 255, number & 255);
}

HttpResult Register(const std::string& server, int number) {
    return Http::Get(fmt::format("{}/user/register/guest?avatarId=hat&userName=P{}", server, number),
                     {{"X-Forwarded-For", HomeOf(number)}});
}

// Each turn registers a new account and tries to open its main line, until one is open. The
// address is taken by value because the routine goes on after its caller has returned; the player
// is a reference and must outlive it.
Routine ComeIn(ScriptedPlayer& player, std::string server, int number) {
    player.home = HomeOf(number);
    while (!player.main || !player.main->IsOpen()) {
        const HttpReply reply = co_await Register(server, number);
        // A failed reply is read as an empty object. Then there is no token, and the loop
        // registers once more.
        player.profile = Json::Parse(reply.IsOk() ? reply.text : "{}");
        player.id = player.profile["userId"].Text();
        player.token = player.profile["token"].Text();
        player.phone = player.id;
        if (player.token.empty()) continue;
        player.OpenMain();
        const double end = Clock::RealTime() + patience;
        co_await Until([&player, end] { return player.main->IsOpen() || Clock::RealTime() >= end; });
    }
}

class Guest : public Host {
public:
    Guest(Board& board, const std::string& server, int number) : board(board), player(server) {
        Start(Live(server, number));
    }

    // Live empties the players when a match is over, so that a line still open from the last table
    // does not count as a seat.
    bool IsAtTable() const { return player.game && player.game->IsOpen() && !player.match.players.empty(); }

private:
    Routine Live(std::string server, int number) {
        co_await RealSeconds(Random::Range(0.0f, static_cast<float>(arrival)));
        co_await ComeIn(player, server, number);
        while (true) {
            player.Ask("chooseRoom", Json::Object().Add("templateId", room));
            // Without a table after 30 seconds the inner loop is skipped and the room is asked for
            // again.
            const double end = Clock::RealTime() + 3 * patience;
            co_await Until([this, end] { return IsAtTable() || Clock::RealTime() >= end; });
            for (int i = 0; IsAtTable() && !player.HasHeard("matchEnd"); ++i) {
                // Emptied before the pause and the questions, not after them: a matchEnd that
                // comes meanwhile must still be there when the loop looks for it.
                player.pushes.clear();
                player.replies.clear();
                co_await RealSeconds(timeBetweenPis);
                co_await TimeAnswer(player.game.get(), "pi");
                if (i % pisForProfile == 0) co_await TimeAnswer(player.main.get(), "profile");
            }
            // What is left of the old match would make the next wait end at once, and its matchEnd
            // would end the next loop before the first pi.
            player.match.players.clear();
            player.pushes.clear();
        }
    }

    Routine TimeAnswer(Ref<WebSocket> line, std::string question) {
        // Kept from the moment of asking, so that a late answer counts for the phase that delayed
        // it.
        const int phase = board.phase;
        if (!line || !line->IsOpen()) co_return;
        // Removed first, so that Hear is not called twice for a message when the same line is
        // asked again.
        line->OnMessage.Remove(this, &Guest::Hear);
        line->OnMessage.Add(this, &Guest::Hear); // after the player himself
        isAnswered = false;
        const Time::time_point start = Time::now();
        // There is one number and one flag for each guest, so only one question may be under way.
        // Live keeps to that as it awaits each.
        number = line.Get() == player.game.get() ? player.AskGame(question) : player.Ask(question);
        const double end = Clock::RealTime() + patience;
        co_await Until([this, end] { return isAnswered || Clock::RealTime() >= end; });
        // A question without an answer counts with the time waited for it, about ten seconds, and
        // so falls into the last counter.
        const std::chrono::duration<double, std::milli> wait = (isAnswered ? answered : Time::now()) - start;
        board.Note(phase, wait.count());
    }
    // Runs for each message on the line, but only the one that brings the reply to the current
    // number counts. The time is taken here and not after Until, so the delay until the routine
    // goes on is left out.
    void Hear(const std::string&) {
        if (isAnswered || player.ReplyTo(number).IsMissing()) return;
        isAnswered = true;
        answered = Time::now();
    }

    Board& board;
    ScriptedPlayer player;
    int number = 0;
    bool isAnswered = false;
    Time::time_point answered;
};

// --- Who does his worst

class Troublemaker : public Host {
public:
    Troublemaker(Board& board, const std::string& server) : board(board), server(server), player(server) {
        Start(Live());
    }

private:
    Routine Live() {
        // This number lies far above those of the usual crowd, which gives it an address that no
        // player has.
        co_await ComeIn(player, server, 1 << 20);
        while (true) {
            co_await NextFrame();
            player.pushes.clear();
            player.replies.clear();
            Act();
        }
    }

    void Act() {
        switch (board.phase) {
        case Phase::Questions: return AskOften("userRank", Json::Object().Add("type", "world"));
        case Phase::DearQuestions:
            AskOften("userFriends", Json::Object().Add("ids", Json::From(manyIds)));
            return GetOften("/v1/start-room?templateId=zezeda-rirav-2&token=" + player.token);
        case Phase::Logs: return AskOften("debugLog", Json::Object().Add("place", "x").Add("log", longText));
        case Phase::Refusals: return AskOften(longText.substr(0, 1000), Json::Object());
        case Phase::Guests: return GetOften("/user/register/guest?avatarId=hat&userName=Eve");
        case Phase::Lines:
            // AskOften would open a line itself if there were none, and the next step opens one in
            // any case.
            if (player.main->IsOpen()) AskOften("userRank", Json::Object().Add("type", "daily"));
            return player.OpenMain();
        case Phase::DeafLines: return AskOverNewLine(player.token);
        case Phase::Strangers: return AskOverNewLine("");
        // In the pauses the lines are dropped, so that those of one phase do not weigh on the
        // next.
        default: return deafLines.clear();
        }
    }

    // Each call adds one line and then asks over all that are held, so the questions in a frame
    // grow with the lines, up to 1500. Beyond that the oldest line goes for each new one.
    void AskOverNewLine(const std::string& token) {
        constexpr std::size_t most = 1500;
        if (deafLines.size() == most) deafLines.pop_front();
        const Json signIn = Json::Object().Add("token", token).Add("deviceHash", player.phone);
        deafLines.push_back(Make<WebSocket>(
            WebSocketSettings{.url = "ws" + server.substr(4) + "/",
                              .headers = {{"auth", signIn.Print()}, {"X-Forwarded-For", "10.99.0.1"}},
                              .limits = {.silence = 0, .messagesAtOnce = 1, .messagesASecond = 0.001}}));
        const std::string question =
            Json::Object().Add("msg", "userRank").Add("type", "world").Add("token", token).Print();
        for (const Own<WebSocket>& line : deafLines) line->Send(question);
    }

    void AskOften(std::string_view what, const Json& body) {
        if (!player.main->IsOpen()) return player.OpenMain();
        for (int i = 0; i < 100; ++i) player.Ask(what, body);
    }
    void GetOften(const std::string& what) {
        // Finished requests make room for new ones: 100 are kept pending, however fast the server
        // answers.
        std::erase_if(asked, [](const HttpResult& result) { return !result.IsPending(); });
        while (asked.size() < 100)
            asked.push_back(Http::Get(server + what, {{"X-Forwarded-For", "10.99.0.1"}}));
    }

    Board& board;
    const std::string server;
    ScriptedPlayer player;
    std::vector<HttpResult> asked;
    std::deque<Own<WebSocket>> deafLines;
    const std::string longText = std::string(60000, 'x');
    const std::vector<std::string> manyIds = std::vector<std::string>(5000, "100000001");
};

// --- The server's file

class FileReader {
public:
    explicit FileReader(const std::filesystem::path& path) {
        sqlite3_open(path.c_str(), &file);
        // BEGIN alone does not read yet; the SELECT does, and as no COMMIT follows, its view of
        // the file stays open. SQLite cannot start its log afresh while a reader still needs it.
        sqlite3_exec(file, "BEGIN; SELECT count(*) FROM accounts", nullptr, nullptr, nullptr);
    }
    ~FileReader() { sqlite3_close(file); }
    FileReader(const FileReader&) = delete;
    FileReader& operator=(const FileReader&) = delete;

private:
    sqlite3* file = nullptr;
};

double MegabytesIn(const std::filesystem::path& path) {
    std::error_code isMissing;
    // The log need not exist yet; then it counts as empty.
    const std::uintmax_t size = std::filesystem::file_size(path, isMissing);
    return isMissing ? 0 : static_cast<double>(size) / 1e6;
}

// --- The processes

void AllowManyLines() {
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    // A process may raise its own limit up to the hard one. Children inherit it, so this comes
    // before the first of them.
    files.rlim_cur = files.rlim_max;
    setrlimit(RLIMIT_NOFILE, &files);
}

template<class Step>
[[noreturn]] void RunFrames(Step step) {
    // Never returns: the process runs until its Process object kills it. Each frame gets the time
    // that really passed, also if the one before took long.
    for (Time::time_point last = Time::now();;) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        const Time::time_point now = Time::now();
        Frames::Run(std::chrono::duration<double>(now - last).count());
        last = now;
        step();
    }
}

void RunPlayers(Board& board, const std::string& server, int process, int players) {
    // Forked processes would otherwise begin with the same dice, and their guests would come at
    // the same moments.
    Random::Seed(static_cast<unsigned>(process) + 1);
    std::vector<Own<Guest>> guests;
    for (int i = process; i < players; i += processes) guests.push_back(Make<Guest>(board, server, i));
    RunFrames([&] {
        board.atTable[static_cast<std::size_t>(process)] = static_cast<int>(
            std::ranges::count_if(guests, [](const Own<Guest>& guest) { return guest->IsAtTable(); }));
    });
}

void MeasureCrowd(Report& report, int players, std::chrono::seconds phaseLength) {
    // Declared first and so destroyed last: the players are killed, then the server, and only then
    // does its folder go.
    const DataFolder folder;
    Board& board = MakeBoard();
    std::filesystem::create_directories(folder.path / "server");
    const Process server([&] { RunServer(folder.path); });
    const std::filesystem::path file = folder.path / "server" / "server.db";
    double log = 0; // at most
    const auto wait = [&](std::chrono::seconds time) {
        for (const Time::time_point end = Time::now() + time; Time::now() < end;) {
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
            // Looks every tenth of a second and keeps the largest size. While the query is open
            // the log grows on purpose, so that phase is left out.
            if (board.phase != Phase::OpenQuery) log = std::max(log, MegabytesIn(file.string() + "-wal"));
        }
    };
    const std::string address = SharedServer(folder.path / "server").AwaitAddress();
    std::list<Process> crowd;
    // The action runs in the child within the constructor, where i still has the value of this
    // turn. A list builds each Process in place, as they cannot be copied.
    for (int i = 0; i < processes; ++i) crowd.emplace_back([&] { RunPlayers(board, address, i, players); });
    crowd.emplace_back([&] {
        const Own<Troublemaker> eve = Make<Troublemaker>(board, address);
        RunFrames([] {});
    });

    const Time::time_point end = Time::now() + longestArrival;
    // Of 4000 players 3920 are enough; below 50 the division gives 0 and all must sit.
    const int most = players - players / 50; // some are always between two tables
    while (board.AtTable() < most && Time::now() < end) wait(rest);
    report.AtLeast(most, "players", board.AtTable(), "sit at tables");
    for (int phase = Phase::Quiet; phase < Phase::Count; ++phase) {
        std::optional<FileReader> reader;
        if (phase == Phase::OpenQuery) reader.emplace(file);
        const double before = server.SecondsWorked();
        board.phase = phase;
        wait(phaseLength);
        const double worked = (server.SecondsWorked() - before) / static_cast<double>(phaseLength.count());
        // The pause lets the trouble die down before the next phase. After the last one there is
        // none, for in Arrival the grown log would be measured.
        if (phase + 1 < Phase::Count) {
            board.phase = Phase::Arrival;
            wait(rest);
        }
        report.AtMost(
            100, "ms", board.Part(static_cast<Phase>(phase), 0.99),
            fmt::format("for 99 of 100 answers to {} players{}; the server works {:.0f} % of the time",
                        players, phaseNames[static_cast<std::size_t>(phase)], 100 * worked));
    }
    report.AtMost(largestLog, "MB", log, "are in the log beside the server's file at most");
}

}

int main(int argc, char** argv) {
    AllowManyLines();
    Log::SetConsole(false);
    LogProvider::Factory().Level = LogLevel::Off;
    Report report;
    const auto argument = [=](int number, int usual) {
        return number < argc ? std::atoi(argv[number]) : usual;
    };
    MeasureCrowd(report, argument(1, usualCrowd), std::chrono::seconds(argument(2, usualPhase)));
    return report.IsMet() ? 0 : 1;
}
