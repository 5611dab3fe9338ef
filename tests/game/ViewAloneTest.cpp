/*
 * Opens a view on its own from a temporary resource folder, rewrites a template it uses, and
 * expects the view to be built again from the new text within a second of frames.
 */
#include "game/core/ViewAlone.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/store/Files.h"

#include <filesystem>
#include <gtest/gtest.h>

TEST(ViewAlone, opens_anew_when_a_part_of_it_is_saved) {
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("pipwright-view-" + std::to_string(getpid()));
    Files::SetResourceFolder(folder);
    Files::Write(folder / "views/Card.xml",
                 R"(<object name="card"><object name="title" use="Title"/></object>)");
    Files::Write(folder / "views/Title.xml", R"(<object><object name="old"/></object>)");
    ViewAlone::Open("Card");
    // The used template's root takes the place of "title", so its child is found below that name.
    const Ref<SceneObject> old = Scenes::FindObject("View/card/title/old");
    ASSERT_TRUE(old);

    const std::filesystem::path title = folder / "views/Title.xml";
    const auto before = std::filesystem::last_write_time(title);
    Files::Write(title, R"(<object><object name="new"/></object>)");
    // Both writes can fall within one tick of the file clock. A time one second later makes the
    // change certain to be seen.
    std::filesystem::last_write_time(title, before + std::chrono::seconds(1));
    for (int i = 0; i < 60; ++i) Frames::Run(1 / 60.0);
    // The reference turns false once its object is gone, so the old view was replaced and not
    // added to.
    EXPECT_FALSE(old);
    EXPECT_TRUE(Scenes::FindObject("View/card/title/new"));
    std::filesystem::remove_all(folder);
}
