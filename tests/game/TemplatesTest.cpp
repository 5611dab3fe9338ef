/*
 * Loads each XML file under the views folder as a template and reports every error found, so one
 * run names all broken views.
 */
#include "engine/scene/Template.h"
#include "engine/store/Files.h"
#include "game/core/AllClasses.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace fs = std::filesystem;

TEST(Templates, can_all_be_loaded_without_an_error) {
    // Comes first, since templates can only make classes that are known by then.
    AddAllClasses();
    const fs::path views = Files::ResourceFolder() / "views";
    int count = 0;
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(views)) {
        if (file.path().extension() != ".xml") continue;
        // Templates are named by their path without folder and ending: views/UI/Chat.xml is
        // "UI/Chat".
        const fs::path path = fs::relative(file.path(), views).replace_extension();
        for (const std::string& error : Template::Load(path.string())->Errors()) ADD_FAILURE() << error;
        ++count;
    }
    // Otherwise an empty folder would pass.
    EXPECT_GT(count, 0);
}
