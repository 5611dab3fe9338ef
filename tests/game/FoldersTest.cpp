/*
 * Reads the include lines of the game's own sources and holds the folders to an order from low to
 * high. Includes() gives pairs of files, FolderOf() reduces each to its folder, and
 * FoldersInOrder() takes the order from CONTRIBUTING.md. One test allows the lower folders a fixed
 * list of others, one limits how many includes point upwards, and one limits the largest group of
 * units that need each other. The numbers in them are upper limits.
 */
#include "engine/store/Files.h"

#include <algorithm>
#include <bitset>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <map>
#include <sstream>
#include <string>
#include <vector>

namespace fs = std::filesystem;

namespace {

// Two steps up from the views folder, with links resolved: from repository/assets/views to
// repository.
const fs::path repository = fs::canonical(Files::ResourceFolder() / "views").parent_path().parent_path();

std::vector<std::string> LinesOf(const fs::path& file) {
    std::ifstream stream(file);
    std::vector<std::string> lines;
    for (std::string line; std::getline(stream, line);) lines.push_back(line);
    return lines;
}

// One file of the game that names another, as in "game/net/Http.cpp" and "game/data/IData.h".
struct Include {
    std::string from;
    std::string to;
};

std::vector<Include> Includes() {
    constexpr std::string_view start = "#include \"game/";
    std::vector<Include> includes;
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(repository / "game")) {
        if (file.path().extension() != ".h" && file.path().extension() != ".cpp") continue;
        for (const std::string& line : LinesOf(file.path())) {
            // Only lines that begin exactly like this count, so an include that is indented or
            // commented out does not.
            if (!line.starts_with(start)) continue;
            // In a line that includes "game/net/Http.h" the name begins at 10, behind the first
            // quotation mark, and runs to the next one.
            const std::size_t name = line.find('"') + 1;
            includes.push_back({fs::relative(file.path(), repository).generic_string(),
                                line.substr(name, line.find('"', name) - name)});
        }
    }
    return includes;
}

// The second part of a path. Files beside the folders have none.
std::string FolderOf(const std::string& file) {
    // In "game/net/Http.cpp" the folder begins at 5 and ends before the slash at 8: "net".
    // "game/Main.cpp" has no second slash and gives an empty name.
    const std::size_t first = file.find('/') + 1;
    const std::size_t end = file.find('/', first);
    return end == file.npos ? "" : file.substr(first, end - first);
}

// From the bottom to the top: the line of CONTRIBUTING.md that begins with the lowest.
std::vector<std::string> FoldersInOrder() {
    for (const std::string& line : LinesOf(repository / "CONTRIBUTING.md")) {
        std::istringstream words(line);
        std::vector<std::string> folders;
        for (std::string word; words >> word;) folders.push_back(word);
        if (folders.size() > 1 && folders[0] == "basics" && folders[1] == "services") return folders;
    }
    // Without such a line the order is empty, and the check of each folder in the test below
    // fails.
    return {};
}

}

// Where these call a dialog or a match, nothing can be changed or understood without all the rest.
TEST(Folders, at_the_bottom_look_down_only) {
    struct Case {
        const char* folder;
        std::vector<std::string> uses;
    };
    const std::vector<Include> includes = Includes();
    for (const Case& at : {Case{"basics", {"basics"}}, Case{"services", {"basics", "services"}},
                           Case{"data", {"basics", "data", "services", "table"}},
                           Case{"net", {"ads", "analytics", "basics", "data", "net", "services", "table"}},
                           Case{"ui",
                                {"ads", "analytics", "basics", "core", "data", "menu", "net", "profile",
                                 "rewards", "services", "social", "table", "ui"}}}) {
        int count = 0;
        for (const auto& [from, to] : includes) {
            if (FolderOf(from) != at.folder) continue;
            ++count;
            EXPECT_NE(std::ranges::find(at.uses, FolderOf(to)), at.uses.end()) << from << ": " << to;
        }
        // A folder that was renamed or emptied would pass the loop without a single check, so at
        // least one include has to be found.
        EXPECT_GT(count, 0) << at.folder;
    }
}

// Who adds one finds another way, such as an event, or an interface in a lower folder.
TEST(Folders, rarely_look_up) {
    constexpr std::size_t most = 108;
    const std::vector<std::string> order = FoldersInOrder();
    const auto heightOf = [&](const std::string& file) {
        // The height is the place in the order. A file whose folder is not in it, or that lies
        // beside the folders, gets the height above all others.
        return std::ranges::find(order, FolderOf(file)) - order.begin();
    };
    for (const fs::directory_entry& folder : fs::directory_iterator(repository / "game")) {
        if (!folder.is_directory()) continue;
        EXPECT_EQ(std::ranges::count(order, folder.path().filename().string()), 1)
            << folder.path() << " has no place in CONTRIBUTING.md";
    }
    std::string up;
    std::size_t count = 0;
    for (const auto& [from, to] : Includes()) {
        // Includes within a folder or downwards are passed over: from "services" at 1 to "basics"
        // at 0 is fine, the other way counts. Files beside the folders may include what they like,
        // but including one of them counts as up.
        if (FolderOf(from).empty() || heightOf(from) >= heightOf(to)) continue;
        ++count;
        up += from + ": " + to + "\n";
    }
    EXPECT_LE(count, most) << up;
}

// A header with its source is one unit. Whoever wants to understand one of a circle has to read them all.
TEST(Folders, have_no_larger_circle) {
    constexpr std::size_t largest = 22;
    using Units = std::bitset<2000>;
    std::map<std::string, std::size_t> numbers;
    std::vector<Units> reached;
    const auto numberOf = [&](const std::string& file) {
        // Without its ending a header has the same name as its source and shares its number. A new
        // name gets the next free number, which is also its index in reached.
        const auto [unit, isNew] = numbers.try_emplace(file.substr(0, file.rfind('.')), numbers.size());
        // Each unit reaches itself, so one outside of any circle counts as a circle of one.
        if (isNew) reached.emplace_back().set(unit->second);
        return unit->second;
    };
    for (const auto& [from, to] : Includes()) {
        const std::size_t unit = numberOf(from);
        const std::size_t used = numberOf(to);
        reached[unit].set(used);
    }
    // What a unit reaches directly grows into all that it reaches at last: if A uses B and B uses
    // C, the round for B gives C to A. The unit passed through has to be the outer loop, or longer
    // chains could be missed.
    for (std::size_t by = 0; by < reached.size(); ++by) {
        for (Units& unit : reached) {
            if (unit[by]) unit |= reached[by];
        }
    }
    std::string circle;
    std::size_t size = 0;
    for (std::size_t unit = 0; unit < reached.size(); ++unit) {
        std::string members;
        std::size_t count = 0;
        for (const auto& [name, other] : numbers) {
            // Two units are in one circle when each reaches the other; one direction is plain use.
            if (!reached[unit][other] || !reached[other][unit]) continue;
            ++count;
            members += name + "\n";
        }
        // Each member of a circle finds the same group again, and this keeps the first of the
        // largest for the message.
        if (count <= size) continue;
        size = count;
        circle = members;
    }
    EXPECT_LE(size, largest) << circle;
}
