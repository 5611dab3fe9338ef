/*
 * Loads each XML file of the config, views and scenes folders with all classes registered and
 * expects an empty log.
 */
#include "engine/scene/Classes.h"
#include "engine/scene/Template.h"
#include "engine/store/Files.h"
#include "game/core/AllClasses.h"
#include "tests/LogLines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

// The resource path of each XML file in one of the asset folders.
std::vector<std::string> PathsIn(const std::string& folder) {
    std::vector<std::string> paths;
    const std::filesystem::path top = Files::ResourceFolder() / folder;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(top)) {
        if (entry.path().extension() != ".xml") continue;
        // A file UI/Offer.xml in the folder becomes "UI/Offer", with forward slashes on each
        // platform.
        paths.push_back(entry.path().lexically_relative(top).replace_extension().generic_string());
    }
    return paths;
}

}

TEST(Assets, have_no_errors) {
    // This comes first, as the files name classes.
    AddAllClasses();
    Log::SetConsole(false);
    const LogLines log;
    for (const std::string& path : PathsIn("config")) LoadDataAsset(path);
    for (const std::string& path : PathsIn("views")) Template::Load(path)->Errors();
    // PathsIn leaves out the folder itself, which scenes need in their path and views do not.
    for (const std::string& path : PathsIn("scenes")) Template::Load("scenes/" + path)->Errors();
    EXPECT_THAT(log.lines, testing::IsEmpty());
}
