#include "tests/game/fingers/Trial.h"

#include "engine/scene/Random.h"
#include "game/basics/LogProvider.h"
#include "tests/game/fingers/CarelessPlayer.h"

#include <algorithm>
#include <csignal>
#include <fcntl.h>
#include <fstream>
#include <sodium.h>
#include <sys/personality.h>
#include <sys/wait.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {

constexpr unsigned longestDeed = 120; // in real seconds, then the game hangs
constexpr double doubtful = 8;        // seconds without a change
constexpr double aftermath = 30;      // seconds in which a fault may show after the last deed

// Ids and keys are the same each time too.
const char* NameOfChance() {
    return "seeded";
}
std::uint32_t Chance() {
    static std::mt19937 source;
    return source();
}
void Fill(void* bytes, std::size_t count) {
    std::ranges::generate_n(static_cast<unsigned char*>(bytes), static_cast<std::ptrdiff_t>(count),
                            [] { return static_cast<unsigned char>(Chance()); });
}
randombytes_implementation chance{&NameOfChance, &Chance, nullptr, nullptr, &Fill, nullptr};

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

std::string OneLine(std::string text) {
    std::ranges::replace(text, '\n', ' ');
    return text;
}

// Lines are written as soon as there are any: the game may crash.
class Diary {
public:
    explicit Diary(const fs::path& folder)
        : deeds(folder / "deeds"),
          faults(folder / "faults"),
          states(folder / "states") {}

    void Note(const Deed& deed, const TriedGame& game) {
        deeds << deed.ToString() << std::endl;
        states << game.Describe() << std::endl;
        for (; told < game.faults.size(); ++told) {
            const Trial::Fault& fault = game.faults[told];
            fmt::print(stderr, "FAULT {}\n{}\n", fault.kind, fault.details);
            faults << fault.time << ' ' << fault.deeds << ' ' << OneLine(fault.kind) << '\n'
                   << OneLine(fault.details) << std::endl;
        }
    }

private:
    std::ofstream deeds, faults, states;
    std::size_t told = 0;
};

}

// --- Here

Trial::Trial(unsigned seed, double minutes) : Trial(fmt::format("{} {}\n", seed, minutes)) {}

Trial::Trial(unsigned seed, const std::vector<Deed>& deeds, const std::string& fault)
    : Trial([&] {
          std::string plan = fmt::format("{} 0\n{}\n", seed, fault);
          for (const Deed& deed : deeds) plan += deed.ToString() + "\n";
          return plan;
      }()) {}

Trial::Trial(const std::string& plan) : folder(fs::temp_directory_path() / "fingers-XXXXXX") {
    std::string name = folder.string();
    folder = mkdtemp(name.data());
    std::ofstream(folder / "plan") << plan;
    process = fork();
    if (process != 0) return;
    const int log = open((folder / "log").c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
    dup2(log, STDOUT_FILENO);
    dup2(log, STDERR_FILENO);
    personality(ADDR_NO_RANDOMIZE); // what is in the order of addresses is so each time
    execl("/proc/self/exe", "fingers", option.data(), folder.c_str(), nullptr);
    _exit(127);
}

Trial::~Trial() {
    if (process != 0) {
        kill(process, SIGKILL);
        waitpid(process, nullptr, 0);
    }
    std::error_code error;
    fs::remove_all(folder, error);
}

Trial::Result Trial::Await() {
    int status = 0;
    waitpid(std::exchange(process, 0), &status, 0);
    Result result;
    std::string line;
    for (std::ifstream file(folder / "deeds"); std::getline(file, line);) {
        if (const auto deed = Deed::Read(line)) result.deeds.push_back(*deed);
    }
    for (std::ifstream file(folder / "faults"); file.good();) {
        Fault fault;
        if (!(file >> fault.time >> fault.deeds)) break;
        file.get();
        std::getline(file, fault.kind);
        std::getline(file, fault.details);
        result.faults.push_back(fault);
    }
    const auto read = [&](const char* name) {
        std::ifstream file(folder / name);
        return std::string(std::istreambuf_iterator<char>(file), {});
    };
    result.states = read("states");
    result.places = read("places");
    if (status == 0) return result;

    std::string reason = WIFSIGNALED(status) && WTERMSIG(status) == SIGALRM ? "it hangs" : "a crash";
    for (std::ifstream file(folder / "log"); std::getline(file, line);) {
        if (line.starts_with("SUMMARY:") || line.find("runtime error:") != line.npos) reason = line;
    }
    result.faults.push_back({reason, read("log").substr(0, 0), 0, result.deeds.size() + 1});
    return result;
}

bool Trial::Result::Has(const std::string& kind) const {
    return std::ranges::find(faults, kind, &Fault::kind) != faults.end();
}

// --- In the process

int Trial::Run(const fs::path& folder) {
    std::ifstream plan(folder / "plan");
    unsigned seed = 0;
    double minutes = 0;
    std::string line, wanted;
    plan >> seed >> minutes;
    std::getline(plan, line);

    randombytes_set_implementation(&chance);
    LogProvider::Factory().Level = std::getenv("PIPWRIGHT_LOG") ? LogLevel::All : LogLevel::Warn;
    Random::Seed(seed);
    testing::TestEventListeners& listeners = testing::UnitTest::GetInstance()->listeners();
    delete listeners.Release(listeners.default_result_printer());

    TriedGame game;
    listeners.Append(new Listener(game));
    Log::AddListener([&](Log::Level level, std::string_view text) {
        if (level == Log::Level::Error) game.AddFault(fmt::format("in the log: {}", text.substr(0, 200)));
    });
    CarelessPlayer player(seed);
    Diary diary(folder);
    const auto act = [&](const Deed& deed, bool isPatient) {
        alarm(longestDeed);
        fmt::print(stderr, "--- {:.1f} {}\n", Clock::RealTime(), deed.ToString());
        diary.Note(game.Do(deed, isPatient), game);
    };
    if (minutes > 0) {
        while (Clock::RealTime() < minutes * 60) act(player.Next(game), false);
    } else {
        const auto isDone = [&] {
            return std::ranges::find(game.faults, wanted, &Fault::kind) != game.faults.end();
        };
        std::getline(plan, wanted);
        while (!isDone() && std::getline(plan, line)) {
            if (const auto deed = Deed::Read(line)) act(*deed, true);
        }
        for (const double end = Clock::RealTime() + aftermath; !isDone();) {
            const bool isHeld = game.SecondsWithoutWayOn() > doubtful;
            if (!isHeld && Clock::RealTime() > end) break;
            act(isHeld ? player.LookForWayOn(game) : Deed{.seconds = 1}, false);
        }
    }
    std::ofstream places(folder / "places");
    for (const auto& [place, count] : game.places) places << fmt::format("{:6} {}\n", count, place);
    for (const std::string& place : Sight::AllPlaces()) {
        if (!game.places.contains(place)) places << fmt::format(" never {}\n", place);
    }
    places.close();
    _exit(0); // its end has been tried often enough
}
