// The whole game under careless fingers: `./dev fingers [MINUTES] [SEED]`. The minutes are of game time. It
// ends with the faults that were found, each with the fewest deeds that lead to it, and with the screens that
// were seen. The same seed finds the same.
#include "tests/game/fingers/Shortener.h"

#include <chrono>
#include <gtest/gtest.h>
#include <random>

namespace {

constexpr std::chrono::seconds patience(300); // to shorten the way to a fault

void Tell(unsigned seed, const Trial::Result& result, const Trial::Fault& fault) {
    fmt::print("\nSeed {}, minute {:.1f}: {}\n  {}\n", seed, fault.time / 60, fault.kind, fault.details);
    std::fflush(stdout);
    const auto last =
        result.deeds.begin() + static_cast<std::ptrdiff_t>(std::min(fault.deeds, result.deeds.size()));
    const auto way = Shortener(seed, fault.kind, patience).Shorten({result.deeds.begin(), last});
    if (!way) {
        fmt::print("It does not come again with the same deeds.\n");
        return;
    }
    for (const Deed& deed : *way) fmt::print("    {}\n", deed.ToString());
}

int Play(double minutes, unsigned seed) {
    fmt::print("Seed {}\n", seed);
    std::fflush(stdout);
    const auto start = std::chrono::steady_clock::now();
    Trial trial(seed, minutes);
    const Trial::Result result = trial.Await();
    const double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    fmt::print("{}{} deeds and {} faults in {:.0f} seconds\n", result.places, result.deeds.size(),
               result.faults.size(), seconds);
    for (const Trial::Fault& fault : result.faults) Tell(seed, result, fault);
    return result.faults.empty() ? 0 : 1;
}

// Whether a seed brings the same twice.
int Compare(double minutes, unsigned seed) {
    Trial one(seed, minutes), other(seed, minutes);
    const std::string first = one.Await().states, second = other.Await().states;
    if (first == second && !first.empty()) return 0;
    const auto [here, there] = std::ranges::mismatch(first, second);
    const auto place = static_cast<std::size_t>(here - first.begin());
    const auto line = [place](const std::string& text) {
        const std::size_t begin = text.rfind('\n', place) + 1;
        return text.substr(begin, text.find('\n', place) - begin);
    };
    fmt::print("Seed {} brings\n{}\nand then\n{}\n", seed, line(first), line(second));
    return 1;
}

}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    const std::vector<std::string> arguments(argv + 1, argv + argc);
    const auto number = [&](std::size_t at, double otherwise) {
        return at < arguments.size() ? std::atof(arguments[at].c_str()) : otherwise;
    };
    const std::string first = arguments.empty() ? "" : arguments[0];
    if (first == Trial::option && arguments.size() == 2) return Trial::Run(arguments[1]);
    if (first == "--twice") return Compare(number(1, 1), static_cast<unsigned>(number(2, 1)));
    return Play(number(0, 60), static_cast<unsigned>(number(1, std::random_device()() % 100000)));
}
