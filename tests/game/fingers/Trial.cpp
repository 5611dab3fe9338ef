/*
 * Tries an evening in a child process and reads back what became of it. The parent writes a plan
 * into a fresh temporary folder and forks; the child starts the same program anew with that
 * folder, and Run plays the plan deed by deed through a Diary. The two sides share only the
 * folder's files: the plan goes in, and deeds, faults, states, places and the log come out, which
 * Await reads once the child has ended. What one half writes must therefore keep the format that
 * the other half reads.
 */
#include "tests/game/fingers/Trial.h"

#include "engine/scene/Clock.h"
#include "game/basics/LogProvider.h"
#include "tests/game/fingers/CarelessPlayers.h"
#include "tests/game/fingers/Walk.h"

#include <algorithm>
#include <csignal>
#include <fcntl.h>
#include <fstream>
#include <sched.h>
#include <sys/personality.h>
#include <sys/wait.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {

constexpr unsigned longestDeed = 300; // in real seconds, then it hangs
constexpr double aftermath = 80;      // seconds in which a fault may show after the last deed

// Its games wait for each other in each frame, which takes half as long on one core as on several.
void StayOnOneCore() {
    cpu_set_t cores;
    if (sched_getaffinity(0, sizeof cores, &cores) != 0) return;
    // Picks the core by process id, so that trials side by side spread out. Process 4242 with 8
    // allowed cores gets 2: two allowed cores are cleared, the third is kept, and the count, then
    // below zero, never spares another.
    int others = getpid() % CPU_COUNT(&cores);
    for (int core = 0; core < CPU_SETSIZE; ++core) {
        if (!CPU_ISSET(core, &cores) || others-- == 0) continue;
        CPU_CLR(core, &cores);
    }
    sched_setaffinity(0, sizeof cores, &cores);
}

// A fault takes exactly two lines in its file, so a line break within a text would shift all that
// Await reads after it.
std::string OneLine(std::string text) {
    std::ranges::replace(text, '\n', ' ');
    return text;
}

// Lines are written as soon as there are any: the server may crash.
class Diary {
public:
    Diary(Evening& evening, const fs::path& folder)
        : evening(evening),
          deeds(folder / "deeds"),
          faults(folder / "faults"),
          states(folder / "states") {}

    void Do(const Deed& deed) {
        // Each deed winds the alarm up again. If one takes longer, SIGALRM ends the process, and
        // Await knows a hang by that signal.
        alarm(longestDeed);
        fmt::print(stderr, "--- {:.1f} {}\n", Clock::RealTime(), deed.ToString());
        // Written before it is done, so that a deed that brings the process down is in the list
        // too.
        deeds << deed.ToString() << std::endl;
        evening.Do(deed);
        if (std::string now = evening.Describe(); now != state) {
            states << fmt::format("{:.1f} ", Clock::RealTime()) << now << std::endl;
            state = std::move(now);
        }
        // Faults are only ever read from where the last deed left off, so each is written once.
        for (; told < evening.faults.size(); ++told) {
            const Evening::Fault& fault = evening.faults[told];
            fmt::print(stderr, "FAULT {}\n{}\n", fault.kind, fault.details);
            faults << fault.time << ' ' << fault.deeds << ' ' << OneLine(fault.kind) << '\n'
                   << OneLine(fault.details) << std::endl;
        }
    }

private:
    Evening& evening;
    std::ofstream deeds, faults, states;
    std::string state;
    std::size_t told = 0;
};

}

// --- Here

Trial Trial::Careless(unsigned seed, double minutes) {
    return Trial(fmt::format("careless {} {}\n", seed, minutes));
}

// The fault has a line to itself, since its text may hold spaces; the deeds follow, one to a line.
Trial Trial::Again(unsigned seed, const std::vector<Deed>& deeds, const std::string& fault) {
    std::string plan = fmt::format("again {}\n{}\n", seed, fault);
    for (const Deed& deed : deeds) plan += deed.ToString() + "\n";
    return Trial(plan);
}

Trial Trial::Walk(unsigned seed, const std::string& journey, double moment, const std::string& mishap) {
    return Trial(fmt::format("walk {} {} {} {}\n", seed, journey, moment, mishap));
}

Trial::Trial(const std::string& plan) : folder(fs::temp_directory_path() / "fingers-XXXXXX") {
    std::string name = folder.string();
    // mkdtemp puts the real name into the buffer that it is given, hence the copy in a string of
    // its own.
    folder = mkdtemp(name.data());
    std::ofstream(folder / "plan") << plan;
    process = fork();
    if (process != 0) return;
    const int log = open((folder / "log").c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
    dup2(log, STDOUT_FILENO);
    dup2(log, STDERR_FILENO);
    // The choice of core and the fixed addresses both outlast execl. The latter take effect only
    // with it, as the memory is laid out anew then.
    StayOnOneCore();
    personality(ADDR_NO_RANDOMIZE); // what is in the order of addresses is so each time
    execl("/proc/self/exe", "fingers", option.data(), folder.c_str(), nullptr);
    // Reached only if execl fails. It leaves without the parent's destructors, which would
    // otherwise run in this copy as well.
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
    // With the process set to 0, the destructor neither kills nor awaits an id that the system may
    // have given away again.
    waitpid(std::exchange(process, 0), &status, 0);
    Result result;
    std::string line;
    for (std::ifstream file(folder / "deeds"); std::getline(file, line);) {
        if (const auto deed = Deed::Read(line)) result.deeds.push_back(*deed);
    }
    for (std::ifstream file(folder / "faults"); file.good();) {
        Evening::Fault fault;
        if (!(file >> fault.time >> fault.deeds)) break;
        // Skips the one space after the number, so that the kind begins with its first letter.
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
    // The last matching line wins, and it replaces even the reason found from the signal. These
    // are the lines in which the sanitizers say what they found.
    for (std::ifstream file(folder / "log"); std::getline(file, line);) {
        if (line.starts_with("SUMMARY:") || line.find("runtime error:") != line.npos) reason = line;
    }
    result.faults.push_back({"the server: " + reason, "", 0, result.deeds.size() + 1});
    return result;
}

bool Trial::Result::Has(const std::string& kind) const {
    return std::ranges::find(faults, kind, &Evening::Fault::kind) != faults.end();
}

// --- In the process

int Trial::Run(const fs::path& folder) {
    std::ifstream plan(folder / "plan");
    std::string kind, line;
    unsigned seed = 0;
    plan >> kind >> seed;

    LogProvider::Factory().Level = std::getenv("PIPWRIGHT_LOG") ? LogLevel::All : LogLevel::Warn;
    Evening evening(folder, seed);
    Diary diary(evening, folder);
    if (kind == "careless") {
        double minutes = 0;
        plan >> minutes;
        for (CarelessPlayers players(seed); Clock::RealTime() < minutes * 60;)
            diary.Do(players.Next(evening));
    } else if (kind == "walk") {
        std::string journey, mishap;
        double moment = 0;
        plan >> journey >> moment >> mishap;
        ::Walk walk(*Journey::Find(journey), moment, mishap);
        while (const auto deed = walk.Next(evening)) diary.Do(*deed);
    } else {
        std::string wanted;
        // Takes the rest of the first line, which reading the seed has left behind; only the next
        // line is the wanted fault.
        std::getline(plan, line);
        std::getline(plan, wanted);
        const auto isDone = [&] {
            return std::ranges::find(evening.faults, wanted, &Evening::Fault::kind) != evening.faults.end();
        };
        while (!isDone() && std::getline(plan, line)) {
            if (const auto deed = Deed::Read(line)) diary.Do(*deed);
        }
        // Some faults show late, so time goes on in deeds of one second until the wanted one comes
        // or 80 seconds are over.
        for (const double end = Clock::RealTime() + aftermath; !isDone() && Clock::RealTime() < end;)
            diary.Do({.seconds = 1});
    }
    std::ofstream places(folder / "places");
    for (const auto& [place, count] : evening.places) places << fmt::format("{:6} {}\n", count, place);
    for (const std::string& place : Sight::AllPlaces()) {
        // " never" is six characters wide, as the counts above are, so the names stand in one
        // column.
        if (!evening.places.contains(place)) places << fmt::format(" never {}\n", place);
    }
    // _exit runs no destructors, so what is still in the stream's buffer would be lost without
    // this.
    places.close();
    _exit(0); // its end has been tried often enough
}
