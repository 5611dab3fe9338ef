#pragma once
#include "tests/game/fingers/Deed.h"

#include <filesystem>
#include <string>
#include <vector>

// A game that is tried in a process of its own, so that each begins alike, and a crash is a fault like
// others.
class Trial {
public:
    // What went wrong. The same fault has the same kind in another trial.
    struct Fault {
        std::string kind;
        std::string details;
        double time = 0;       // of the game, in seconds
        std::size_t deeds = 0; // until then
    };
    struct Result {
        std::vector<Deed> deeds;
        std::vector<Fault> faults;
        std::string states; // after each deed
        std::string places;
        double seconds = 0; // of game time
        bool Has(const std::string& kind) const;
    };

    // Whatever the seed brings, or the given deeds again, until there is the wanted fault.
    Trial(unsigned seed, double minutes);
    Trial(unsigned seed, const std::vector<Deed>& deeds, const std::string& fault);
    ~Trial(); // ends it
    Trial(const Trial&) = delete;
    Trial& operator=(const Trial&) = delete;

    Result Await();
    const std::filesystem::path& Folder() const { return folder; }

    // The other end: what the process does.
    static constexpr std::string_view option = "--trial";
    static int Run(const std::filesystem::path& folder);

private:
    explicit Trial(const std::string& plan);

    std::filesystem::path folder;
    int process = 0;
};
