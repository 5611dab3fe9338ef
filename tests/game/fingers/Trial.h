#pragma once
#include "tests/game/fingers/Evening.h"

#include <filesystem>
#include <string>
#include <vector>

// An evening that is tried in processes of its own, so that each begins alike, and a crash is a fault like
// others.
class Trial {
public:
    struct Result {
        std::vector<Deed> deeds;
        std::vector<Evening::Fault> faults;
        std::string states; // after each deed
        std::string places;
        bool Has(const std::string& kind) const;
    };

    // Whatever the seed brings, the given deeds again until there is the wanted fault, or a journey that is
    // disturbed once.
    static Trial Careless(unsigned seed, double minutes);
    static Trial Again(unsigned seed, const std::vector<Deed>& deeds, const std::string& fault);
    static Trial Walk(unsigned seed, const std::string& journey, double moment, const std::string& mishap);

    ~Trial(); // ends it
    Trial(const Trial&) = delete;
    Trial& operator=(const Trial&) = delete;

    Result Await();

    // The other end: what the process does.
    static constexpr std::string_view option = "--trial";
    static int Run(const std::filesystem::path& folder);

private:
    explicit Trial(const std::string& plan);

    std::filesystem::path folder;
    int process = 0;
};
