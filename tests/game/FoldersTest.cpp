#include "engine/store/Files.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <string>
#include <vector>

namespace fs = std::filesystem;

namespace {

const fs::path repository = fs::canonical(Files::ResourceFolder() / "views").parent_path().parent_path();

std::vector<std::string> LinesOf(const fs::path& file) {
    std::ifstream stream(file);
    std::vector<std::string> lines;
    for (std::string line; std::getline(stream, line);) lines.push_back(line);
    return lines;
}

}

// Where these call a dialog or a match, nothing can be changed or understood without all the rest.
TEST(Folders, at_the_bottom_look_down_only) {
    struct Case {
        const char* folder;
        std::vector<std::string> uses;
    };
    for (const Case& at :
         {Case{"basics", {"basics"}}, Case{"services", {"basics", "services"}},
          Case{"data", {"analytics", "basics", "data", "services", "social", "table"}},
          Case{"net", {"ads", "analytics", "basics", "data", "net", "services", "social", "table"}}}) {
        int files = 0;
        for (const fs::directory_entry& file :
             fs::recursive_directory_iterator(repository / "game" / at.folder)) {
            if (!file.is_regular_file()) continue;
            ++files;
            for (const std::string& line : LinesOf(file.path())) {
                if (!line.starts_with("#include \"game/")) continue;
                const bool isBelow = std::ranges::any_of(at.uses, [&](const std::string& folder) {
                    return line.starts_with("#include \"game/" + folder + "/");
                });
                EXPECT_TRUE(isBelow) << file.path() << ": " << line;
            }
        }
        EXPECT_GT(files, 0) << at.folder;
    }
}
