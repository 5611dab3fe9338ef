/*
 * Keeps the shelf, a folder of code that the game does not use, apart from the rest by reading the
 * repository as text. One test holds the shelf's README against its headers. The other searches
 * the code, views and scenes in use for paths and class names from the shelf.
 */
#include "tests/ReadmePage.h"

#include <gtest/gtest.h>
#include <regex>
#include <set>

namespace fs = std::filesystem;

namespace {

// Two steps up from the views: from root/assets/views to root. If the folder does not exist,
// canonical throws.
const fs::path repository = fs::canonical(Files::ResourceFolder() / "views").parent_path().parent_path();

std::set<std::string> Found(const std::string& text, const std::regex& pattern) {
    std::set<std::string> found;
    // The pattern needs a group, as only the first one is kept. The set drops repeated names.
    for (std::sregex_iterator match(text.begin(), text.end(), pattern), end; match != end; ++match)
        found.insert((*match)[1]);
    return found;
}

// The files below a folder, from the repository's root, without those on the shelf.
std::vector<std::string> FilesInUse(const char* folder) {
    std::vector<std::string> files;
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(repository / folder)) {
        // With forward slashes on each platform, which the search for "/shelf/" and the names in
        // mayName rely on.
        const std::string path = fs::relative(file, repository).generic_string();
        if (file.is_regular_file() && path.find("/shelf/") == path.npos) files.push_back(path);
    }
    // Without files the tests below would pass with nothing looked at.
    EXPECT_FALSE(files.empty()) << folder;
    return files;
}

}

TEST(Shelf, has_a_line_for_each_thing_on_it) {
    const std::string page = ReadmePage::FileOfRepository("game/shelf/README.md");
    std::set<std::string> lying;
    const fs::path shelf = repository / "game/shelf";
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(shelf)) {
        // Headers directly on the shelf need no line, only those in its folders.
        if (file.path().extension() == ".h" && file.path().parent_path() != shelf)
            lying.insert(fs::relative(file, shelf).replace_extension().generic_string());
    }
    // Equal both ways: a header without a line fails, and so does a line without a header. A line
    // with nothing between its last two bars does not match.
    EXPECT_EQ(Found(page, std::regex("\n\\| `([^`]+)` \\| [^|]+ \\|")), lying);
}

TEST(Shelf, is_not_used_by_the_game) {
    const std::set<std::string> mayName = {"game/core/AllClasses.cpp",
                                           "game/diagnostics/DialogsWorkshop.cpp"};
    for (const char* folder : {"game", "server"}) {
        for (const std::string& file : FilesInUse(folder)) {
            if (mayName.contains(file) || file.ends_with(".md")) continue;
            const std::string code = ReadmePage::FileOfRepository(file);
            // The quotation mark in front limits this to quoted paths, as in an include.
            EXPECT_EQ(code.find("\"game/shelf/"), code.npos) << file;
            EXPECT_EQ(code.find("\"shelf/"), code.npos) << file;
        }
    }

    const std::string list = ReadmePage::FileOfRepository("game/shelf/ShelfClasses.cpp");
    const std::set<std::string> classes = Found(list, std::regex("Add<[^(]+>\\(\"(\\w+)\"\\)"));
    // Guards the pattern: if it no longer fitted the list, no class would be looked for below.
    EXPECT_GT(classes.size(), 50U);
    for (const char* folder : {"assets/views", "assets/scenes"}) {
        for (const std::string& file : FilesInUse(folder)) {
            const std::string view = ReadmePage::FileOfRepository(file);
            EXPECT_EQ(view.find("\"shelf/"), view.npos) << file;
            // Takes the names of opening tags, as a slash after the bracket does not match.
            for (const std::string& name : Found(view, std::regex("<(\\w+)")))
                EXPECT_FALSE(classes.contains(name)) << file << ": " << name;
        }
    }
}
