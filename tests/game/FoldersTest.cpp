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
TEST(Folders, of_records_and_of_the_servers_look_down_only) {
    struct Case {
        const char* folder;
        std::vector<std::string> above;
    };
    for (const Case& at : {Case{"net", {"core/MainManager", "match/", "menu/", "ui/"}},
                           Case{"data", {"core/MainManager", "match/", "menu/", "net/", "ui/"}}}) {
        int files = 0;
        for (const fs::directory_entry& file :
             fs::recursive_directory_iterator(repository / "game" / at.folder)) {
            if (!file.is_regular_file()) continue;
            ++files;
            for (const std::string& line : LinesOf(file.path())) {
                const bool looksUp = std::ranges::any_of(at.above, [&](const std::string& above) {
                    return line.starts_with("#include \"game/" + above);
                });
                EXPECT_FALSE(looksUp) << file.path() << ": " << line;
            }
        }
        EXPECT_GT(files, 0) << at.folder;
    }
}
