/*
 * Offers a packed bundle on a local web server and loads it through AssetBundlesLoader, as the
 * store does. The text of the manifest is the version: only a new one leads to a download, and the
 * last good bundle is kept for when the server fails. The fixture's Load() starts a load, runs a
 * few frames and tells which of the two callbacks came. The tests then ask the loader what the
 * bundle holds.
 */
#include "engine/draw/Picture.h"
#include "engine/net/WebServer.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/store/Package.h"
#include "engine/text/Bytes.h"
#include "engine/ui/Image.h"
#include "game/core/AllClasses.h"
#include "game/store/panels/AssetBundlesLoader.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr std::string_view dot = // a picture of one pixel
    "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8DwHwAFBQIAX8jx0gAAAABJRU5ErkJggg==";

// The bundle contains such a panel on purpose. Loading it logs this error but does not fail, so
// tests that load the bundle have to expect the line.
constexpr const char* errorOfBroken = "panels/Broken.xml:1: a panel from a server may not use";

// Offers the bundle "upsells".
class AssetsServer : public Host {
public:
    AssetsServer() {
        server.Answer("/upsells", this, &AssetsServer::GiveBundle);
        server.Answer("/upsells.manifest", this, &AssetsServer::GiveManifest);
    }
    std::string Address() const { return server.Address("http") + "/upsells"; }

    WebAnswer bundle{
        Package::Pack({{"panels/Sale.xml", R"(<object name="Sale"><Image picture="dot"/></object>)"},
                       {"panels/Broken.xml", R"(<object use="parts/Card"/>)"},
                       {"pictures/dot.png", *Bytes::FromBase64(dot)}})};
    // Its text is the version. A test gives it another one to make the loader download the bundle
    // again.
    WebAnswer manifest{"1"};
    // Counts requests for the bundle only, not those for the manifest.
    int downloads = 0;

private:
    WebAnswer GiveBundle(const WebRequest&) { return ++downloads, bundle; }
    WebAnswer GiveManifest(const WebRequest&) { return manifest; }

    // Declared last and therefore destroyed first, while the answers that its handlers give still
    // exist.
    WebServer server{WebServerSettings{}};
};

struct AssetBundlesTest : testing::Test, Host {
    DataFolder folder;
    AssetsServer server;
    // Must stand below the server, from which it gets its value. It can be changed, so that a test
    // can load from a file instead.
    std::string address = server.Address();
    std::string outcomes;

    AssetBundlesTest() { AddAllClasses(); }

    // As the store does it.
    std::string Load(bool isAsync = false) {
        // Both callbacks append to it, so "loaded" also means that it came only once and without
        // "failed". It stays empty if neither came within the ten frames.
        outcomes.clear();
        AssetBundlesLoader::LoadAssetBundle("upsells", address, {this, [this] { outcomes += "loaded"; }},
                                            {this, [this] { outcomes += "failed"; }}, isAsync);
        for (int i = 0; i < 10; ++i) Frames::Run(0.02);
        return outcomes;
    }
};

}

TEST_F(AssetBundlesTest, an_offer_shows_the_pictures_that_came_with_it) {
    const LogLines log;
    EXPECT_EQ(Load(), "loaded");
    EXPECT_THAT(log.lines, Contains(HasSubstr(errorOfBroken)));
    // Upper and lower case make no difference: "sale" finds panels/Sale.xml.
    const Ref<Template> sale = AssetBundlesLoader::LoadSceneObjectFromBundle("sale", "upsells");
    const Ref<Image> image = sale->Create().Get<Image>();
    // One pixel, so it is the picture from the bundle that is drawn.
    EXPECT_EQ(image->picture->Size(), glm::vec2(1));

    // There is something named "dot", but it is a picture and no template.
    EXPECT_FALSE(AssetBundlesLoader::LoadSceneObjectFromBundle("dot", "upsells"));
    EXPECT_THAT(log.lines.back(), HasSubstr("Failed to load dot Template from upsells bundle!"));
    // The broken panel is not among them; the rest of the bundle can be used without it.
    EXPECT_THAT(*AssetBundlesLoader::GetAllAssetsNamesInBundle("upsells", false), ElementsAre("dot", "Sale"));

    AssetBundlesLoader::UnloadBundle("upsells", false);
    EXPECT_FALSE(AssetBundlesLoader::CheckForAssetBundle("upsells"));
    EXPECT_TRUE(image->picture) << "what shows is still there";
}

TEST_F(AssetBundlesTest, a_bundle_is_downloaded_once_for_each_of_its_versions) {
    ExpectError(errorOfBroken);
    EXPECT_EQ(Load(true), "loaded");
    EXPECT_EQ(Load(), "loaded");
    // The second load found the same version, so the bundle was not fetched again.
    EXPECT_EQ(server.downloads, 1);
    // A version can be any text, even one that looks like a path. It never becomes part of a path
    // itself: the file is named after its hash, as the end of this test shows.
    server.manifest = {"../../2"};
    EXPECT_EQ(Load(), "loaded");
    EXPECT_EQ(server.downloads, 2);

    // Without the server, the last version serves.
    folder.Restart();
    // Both fail now, so only what was kept in the folder can serve. The bundle isn't even asked
    // for, and the count stays at 2.
    server.manifest = server.bundle = {"", 500};
    EXPECT_EQ(Load(), "loaded");
    EXPECT_EQ(server.downloads, 2);
    std::vector<std::string> kept;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder.path / "bundles")) {
        if (entry.is_regular_file()) kept.push_back(entry.path().filename());
    }
    // One file only: the bundle of version "1" was removed when the new one came.
    EXPECT_THAT(kept, ElementsAre(Bytes::Sha256("../../2")));
}

TEST_F(AssetBundlesTest, a_page_in_place_of_a_bundle_changes_nothing) {
    ExpectError(errorOfBroken);
    EXPECT_EQ(Load(), "loaded");
    const WebAnswer loginPage{"<html>Welcome to the hotel</html>"};
    // The page counts as a new version, so the bundle is fetched, and only then does it turn out
    // to be none. What was loaded before has to stay usable.
    server.manifest = loginPage;
    server.bundle = loginPage;
    const LogLines log;
    EXPECT_EQ(Load(), "failed");
    EXPECT_THAT(log.lines, Contains(HasSubstr("Asset Bundles loading error - this is no bundle")));
    EXPECT_TRUE(AssetBundlesLoader::CheckForAssetInAssetBundle("SALE", "upsells"));
    // Without a version from the server the loader goes back to the one it knows, although the
    // server would still give the page as the bundle.
    server.manifest = {"", 500};
    EXPECT_EQ(Load(), "loaded") << "the version before is still known";
    EXPECT_FALSE(Scenes::FindObject("Asset Bundle upsells loader")) << "nothing is left of the loads";
}

TEST_F(AssetBundlesTest, the_game_brings_some_itself) {
    // The resource folder is shared by the whole run, so it is remembered here and set back at the
    // end.
    const std::filesystem::path resources = Files::ResourceFolder();
    Files::SetResourceFolder(folder.path / "assets");
    std::filesystem::create_directories(folder.path / "source");
    std::filesystem::create_directories(Files::ResourceFolder());
    // The offers are reached through a link to a folder elsewhere, and that has to be allowed.
    std::filesystem::create_directory_symlink(folder.path / "source", Files::ResourceFolder() / "offers");
    const std::filesystem::path file = Files::ResourceFolder() / "offers/upsells"; // as in a build
    address = "file://" + file.string();
    EXPECT_EQ(Load(), "failed");
    // The same file with new content and a new manifest. Only the panel of the new version may be
    // left, so nothing of the first one is kept beside it.
    for (const char* version : {"First", "Second"}) {
        Files::Write(file, Package::Pack({{version + std::string(".xml"), "<object/>"}}));
        Files::Write(file.string() + ".manifest", version);
        EXPECT_EQ(Load(), "loaded");
        EXPECT_THAT(*AssetBundlesLoader::GetAllAssetsNamesInBundle("upsells", false), ElementsAre(version));
    }

    // But no file of the player's.
    Files::Write(folder.path / "other", *Files::Read(file));
    // A bundle that loads well in its own place. Only its path, which leaves the resource folder
    // through "..", can make it fail.
    address = "file://" + (Files::ResourceFolder() / "../other").string();
    EXPECT_EQ(Load(), "failed");
    Files::SetResourceFolder(resources);
}

TEST_F(AssetBundlesTest, who_preloads_sees_the_progress) {
    ExpectError(errorOfBroken);
    std::vector<float> told;
    const AsyncResult<bool> isLoaded = AssetBundlesLoader::PreloadAssetBundle(
        "upsells", server.Address(), {this, [&](float progress) { told.push_back(progress); }});
    for (int i = 0; i < 10; ++i) Frames::Run(0.02);
    EXPECT_TRUE(isLoaded.Value());
    // Stops here if nothing was told, since back() needs at least one value.
    ASSERT_FALSE(told.empty());
    EXPECT_EQ(told.back(), 1);
}

TEST(AssetNameTest, is_the_file_without_its_folders_and_endings) {
    // Folders are cut off first and then everything from the first dot on. So "a.b/c.d.e" gives
    // "c", and the dot in the folder's name does no harm.
    constexpr std::array<std::array<std::string_view, 2>, 5> cases = {{{"panel", "panel"},
                                                                       {"a/b/panel.xml", "panel"},
                                                                       {"a.b/c.d.e", "c"},
                                                                       {"", ""},
                                                                       {"panel.big.asset", "panel"}}};
    for (const auto& [path, name] : cases) EXPECT_EQ(AssetBundlesLoader::GetAssetName(path), name);
}
