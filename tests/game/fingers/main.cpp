// Two friends play the whole game with careless fingers: `./dev fingers [MINUTES] [SEED]`. The minutes are of
// game time. It ends with the faults that were found, each with the fewest deeds that lead to it, and with
// the screens that were seen. The same seed finds the same.
//
// `./dev fingers walk [JOURNEY [MOMENTS [MISHAP [SEED]]]]` disturbs a journey once at each of its moments,
// such as "9.5" or "8-12" seconds after its begin. What is left out, or "all", stands for all.
#include "tests/game/fingers/Shortener.h"
#include "tests/game/fingers/Walk.h"

#include <chrono>
#include <deque>
#include <gtest/gtest.h>
#include <memory>
#include <random>
#include <sched.h>
#include <set>

namespace {

constexpr std::chrono::seconds patience(300); // to shorten the way to a fault
constexpr double moments = 10;                // in a second

// That this process may use.
std::size_t Cores() {
    cpu_set_t cores;
    return sched_getaffinity(0, sizeof cores, &cores) == 0 ? static_cast<std::size_t>(CPU_COUNT(&cores)) : 1;
}

void Say(const std::string& text) {
    fmt::print("{}\n", text);
    std::fflush(stdout);
}

void Tell(unsigned seed, const Trial::Result& result, const Evening::Fault& fault) {
    Say(fmt::format("\nSeed {}, minute {:.1f}: {}\n  {}", seed, fault.time / 60, fault.kind, fault.details));
    const auto last =
        result.deeds.begin() + static_cast<std::ptrdiff_t>(std::min(fault.deeds, result.deeds.size()));
    const auto way = Shortener(seed, fault.kind, patience).Shorten({result.deeds.begin(), last});
    if (!way) return Say("It does not come again with the same deeds.");
    for (const Deed& deed : *way) Say("    " + deed.ToString());
}

int Play(double minutes, unsigned seed) {
    Say(fmt::format("Seed {}", seed));
    const auto start = std::chrono::steady_clock::now();
    const Trial::Result result = Trial::Careless(seed, minutes).Await();
    const double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    Say(fmt::format("{}{} deeds and {} faults in {:.0f} seconds", result.places, result.deeds.size(),
                    result.faults.size(), seconds));
    for (const Evening::Fault& fault : result.faults) Tell(seed, result, fault);
    return result.faults.empty() ? 0 : 1;
}

// --- Step by step

// Whenever something is seen to change on a journey that nobody disturbs, and just before and after.
std::vector<double> MomentsOf(unsigned seed, const Journey& journey) {
    std::set<int> found;
    std::istringstream states(Trial::Walk(seed, std::string(journey.name), journey.end, "-").Await().states);
    for (std::string line; std::getline(states, line);) {
        const double time = std::atof(line.c_str());
        const int moment = static_cast<int>(std::lround(time * moments));
        if (time >= journey.begin) found.insert({moment - 1, moment, moment + 1});
    }
    std::vector<double> all;
    for (const int moment : found) all.push_back(moment / moments);
    return all;
}

struct Case {
    std::string journey;
    double moment;
    std::string mishap;

    std::string ToString() const { return fmt::format("walk {} {:.1f} {}", journey, moment, mishap); }
};

std::vector<Case> CasesOf(const std::string& journey, const std::string& when, const std::string& mishap,
                          unsigned seed) {
    std::vector<Case> cases;
    for (const Journey& each : Journey::All()) {
        if (journey != "all" && journey != each.name) continue;
        std::vector<double> times;
        if (when == "all") {
            times = MomentsOf(seed, each);
        } else {
            const std::size_t dash = when.find('-');
            const double first = std::atof(when.c_str());
            const double last = dash == when.npos ? first : std::atof(when.c_str() + dash + 1);
            for (double time = first; time < last + 0.5 / moments; time += 1 / moments) times.push_back(time);
        }
        for (const double time : times) {
            for (const Walk::Mishap& known : Walk::Mishaps()) {
                if (mishap == "all" || mishap == known.name)
                    cases.push_back({std::string(each.name), time, std::string(known.name)});
            }
        }
    }
    std::ranges::shuffle(cases, std::mt19937(seed)); // who does not wait for the end has seen some of all
    return cases;
}

// Each kind of fault is told once, with a way to see it again, and at the end how often it came.
int WalkAll(const std::vector<Case>& cases, unsigned seed) {
    Say(fmt::format("{} cases", cases.size()));
    std::map<std::string, int> faults;
    std::deque<std::pair<const Case*, std::unique_ptr<Trial>>> running;
    const auto await = [&] {
        const auto& [walk, trial] = running.front();
        for (const Evening::Fault& fault : trial->Await().faults) {
            if (++faults[fault.kind] == 1)
                Say(fmt::format("{} {}\n  {}\n  {}", walk->ToString(), seed, fault.kind, fault.details));
        }
        running.pop_front();
    };
    for (const Case& walk : cases) {
        if (running.size() >= 2 * Cores()) await(); // some take longer than others
        running.emplace_back(&walk, new Trial(Trial::Walk(seed, walk.journey, walk.moment, walk.mishap)));
    }
    while (!running.empty()) await();
    for (const auto& [fault, count] : faults) Say(fmt::format("{:6} {}", count, fault));
    return faults.empty() ? 0 : 1;
}

// Whether a seed brings the same twice.
int Compare(double minutes, unsigned seed) {
    Trial one = Trial::Careless(seed, minutes), other = Trial::Careless(seed, minutes);
    const std::string first = one.Await().states, second = other.Await().states;
    if (first == second && !first.empty()) return 0;
    const auto [here, there] = std::ranges::mismatch(first, second);
    const auto place = static_cast<std::size_t>(here - first.begin());
    const auto line = [place](const std::string& text) {
        const std::size_t begin = text.rfind('\n', place) + 1;
        return text.substr(begin, text.find('\n', place) - begin);
    };
    Say(fmt::format("Seed {} brings\n{}\nand then\n{}", seed, line(first), line(second)));
    return 1;
}

}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    const std::vector<std::string> arguments(argv + 1, argv + argc);
    const auto word = [&](std::size_t at) { return at < arguments.size() ? arguments[at] : "all"; };
    const auto number = [&](std::size_t at, double otherwise) {
        return at < arguments.size() ? std::atof(arguments[at].c_str()) : otherwise;
    };
    const std::string first = arguments.empty() ? "" : arguments[0];
    if (first == Trial::option && arguments.size() == 2) return Trial::Run(arguments[1]);
    if (first == "--twice") return Compare(number(1, 1), static_cast<unsigned>(number(2, 1)));
    if (first == "walk") {
        const auto seed = static_cast<unsigned>(number(4, 1));
        return WalkAll(CasesOf(word(1), word(2), word(3), seed), seed);
    }
    return Play(number(0, 60), static_cast<unsigned>(number(1, std::random_device()() % 100000)));
}
