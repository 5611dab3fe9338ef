/*
 * Checks picture sheets that are read from a file, either on demand or ahead over several frames,
 * and dropped again when they are out of sight for want of room or after a change of scene. Pixels
 * are read back from the graphics chip and compared with a bitmap made afresh. Whether a sheet is
 * still held is found out by deleting its file: a dropped one has to read again and logs a line, a
 * held one stays silent. A painter marks the listed sheets as seen by asking for their pixels.
 */
#include "engine/draw/FolderSheet.h"
#include "engine/App.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/store/Files.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <chrono>
#include <gtest/gtest.h>
#include <string>
#include <thread>
#include <vector>

namespace {

constexpr glm::ivec2 size(500, 300);

Bitmap DrawNoise() {
    Bitmap bitmap(size);
    // The seed is the same in each call, so every call gives the same picture and the tests can
    // make the expected one anew. Unsigned overflow wraps, and the top eight bits become the byte.
    unsigned value = 1;
    for (std::uint8_t& byte : bitmap.bytes)
        byte = static_cast<std::uint8_t>((value = value * 69069 + 1) >> 24);
    return bitmap;
}

// What has come to the graphics chip, in one of its sizes.
std::vector<std::uint8_t> PixelsOf(const Texture& texture, int halvings) {
    GLint before = 0, name = 0;
    GLuint target = 0;
    // The texture is bound so that its name can be asked back from OpenGL.
    texture.Bind();
    glGetIntegerv(GL_TEXTURE_BINDING_2D, &name);
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
    glGenFramebuffers(1, &target);
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    // OpenGL ES cannot read a texture directly, so it is attached to a temporary framebuffer at
    // the wanted level and read from there.
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, static_cast<GLuint>(name),
                           halvings);
    // Shifting rounds down as the texture's levels do: 500 x 300 halved three times is 62 x 37.
    std::vector<std::uint8_t> pixels(std::size_t{4} * (size.x >> halvings) * (size.y >> halvings));
    glReadPixels(0, 0, size.x >> halvings, size.y >> halvings, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    // The engine's own framebuffer is bound again, else later frames would be drawn elsewhere.
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(before));
    glDeleteFramebuffers(1, &target);
    return pixels;
}

// Sheets that Show() touches in each painted frame. The pointers own nothing, so a test must empty
// the list before its sheets go.
std::vector<FolderSheet*> shown;

void See(const Camera*, const glm::mat4&) {
    // Nothing in the scene changes in these tests, so a new painting is asked for here; without
    // one the sheets might not count as seen.
    Screen::Outdate();
}
void Show(const Camera* camera, const glm::mat4&) {
    // Painters are also called for cameras; the sheets are touched just in the call that has none.
    if (camera) return;
    for (FolderSheet* sheet : shown) sheet->Pixels();
}

struct FolderSheetTest : testing::Test {
    FolderSheetTest() {
        EXPECT_TRUE(App::Start({.isHidden = true}));
        Renderer::AddPainter({&See, &Show});
    }
    // The room is shared by all sheets and outlives the test, so the one that makes it small must
    // not affect the next.
    ~FolderSheetTest() override { FolderSheet::SetRoomForUnseen(32 << 20); }

    std::filesystem::path Write(const std::string& name, std::string_view bytes) const {
        Files::Write(folder.path / name, bytes);
        return folder.path / name;
    }

    const DataFolder folder;
    const std::string packed = SheetFile::Pack(DrawNoise());
};

}

TEST_F(FolderSheetTest, shows_the_same_whenever_it_was_read) {
    const std::filesystem::path file = Write("sheet", packed);
    const struct {
        const char* when;
        int framesAhead;
    } cases[] = {{"at once", 0}, {"while it comes", 1}, {"long before", 1000}};
    // No frame ahead means that Pixels() has to do all the reading; one frame probably leaves it
    // to finish a reading under way; 1000 frames with pauses give at least a tenth of a second.
    for (const auto& [when, framesAhead] : cases) {
        FolderSheet sheet(file, size);
        if (framesAhead > 0) sheet.ReadAhead();
        for (int i = 0; i < framesAhead; ++i) {
            Frames::Run(0.01);
            std::this_thread::sleep_for(std::chrono::microseconds(100));
        }
        Bitmap expected = DrawNoise();
        for (int halvings = 0; halvings <= SheetFile::smallerSizes; ++halvings) {
            EXPECT_EQ(PixelsOf(sheet.Pixels(), halvings), expected.bytes) << when << ", " << halvings;
            // Each smaller size must equal the halving of the one before, byte for byte.
            expected = expected.Half();
        }
    }
}

TEST_F(FolderSheetTest, may_go_while_it_is_read) {
    const std::filesystem::path file = Write("sheet", packed);
    for (int i = 0; i < 20; ++i) {
        FolderSheet first(file, size), second(file, size), third(file, size);
        for (FolderSheet* sheet : {&first, &second, &third}) sheet->ReadAhead();
        // Zero to three frames pass before the sheets are destroyed, so that they go at different
        // stages of their reading.
        for (int frame = 0; frame < i % 4; ++frame) Frames::Run(0.01);
    }
    // Gives work left over from the last sheets a frame in which it must not touch them.
    Frames::Run(0.01);
}

TEST_F(FolderSheetTest, stays_in_sight_and_beyond_as_long_as_there_is_room) {
    const std::filesystem::path file = Write("sheet", packed);
    std::vector<std::unique_ptr<FolderSheet>> sheets;
    for (int i = 0; i < 5; ++i) sheets.push_back(std::make_unique<FolderSheet>(file, size));
    // Sheet 0 is in sight throughout and needs none of this room. When 1 to 4 are out of sight,
    // two of them fit, and the two seen longest ago, 1 and 2, have to go.
    FolderSheet::SetRoomForUnseen(2 * SheetFile::BytesOf(size));
    for (const auto& sheet : sheets) { // one window after the other, over the same menu
        shown = {sheets[0].get(), sheet.get()};
        Frames::Run(1);
    }
    shown = {sheets[0].get()};
    // Time alone drops nothing: 3 and 4 outlast a hundred seconds unseen.
    for (int i = 0; i < 100; ++i) Frames::Run(1);
    shown = {};
    std::filesystem::remove(file);

    // Who has gone finds no file.
    const LogLines log;
    for (const std::size_t kept : {0, 3, 4}) sheets[kept]->Pixels();
    EXPECT_EQ(log.lines.size(), 0u);
    for (const std::size_t gone : {1, 2}) sheets[gone]->Pixels();
    EXPECT_EQ(log.lines.size(), 2u);
}

TEST_F(FolderSheetTest, goes_with_the_scene_that_has_shown_it) {
    const std::filesystem::path file = Write("sheet", packed);
    FolderSheet old(file, size), ofBoth(file, size), ofNew(file, size);
    shown = {&old, &ofBoth};
    Frames::Run(1);
    // The scene has no file here, which is logged; the load still counts as a change of scene.
    ExpectError("There is no scenes/Table.xml");
    Scenes::Load("Table");
    Frames::Run(1);
    shown = {&ofBoth, &ofNew};
    Frames::Run(1);
    shown = {&ofBoth};
    for (int i = 0; i < 10; ++i) Frames::Run(1);
    shown = {};
    std::filesystem::remove(file);

    const LogLines log;
    ofNew.Pixels();
    ofBoth.Pixels();
    EXPECT_EQ(log.lines.size(), 0u);
    // There was room enough, but it was last shown with the old scene. The new scene's own sheet
    // was kept although it had been out of sight for ten frames.
    old.Pixels();
    EXPECT_EQ(log.lines.size(), 1u);
}

TEST_F(FolderSheetTest, is_clear_from_where_its_file_is_damaged_and_says_so) {
    std::string changed = packed;
    // One flipped bit a quarter of the way in; the length stays right.
    changed[changed.size() / 4] ^= 1;
    // A whole sheet, but of 250 x 150 pixels where 500 x 300 are expected.
    const std::string other = SheetFile::Pack(Bitmap(size / 2));
    const std::string_view files[] = {"", "no sheet", std::string_view(packed).substr(0, packed.size() / 4),
                                      changed, other};
    for (const std::string_view bytes : files) {
        for (const bool isAhead : {false, true}) {
            const LogLines log;
            FolderSheet sheet(Write("sheet", bytes), size);
            if (isAhead) sheet.ReadAhead();
            const std::vector<std::uint8_t> pixels = PixelsOf(sheet.Pixels(), 0);
            // Looks at the last row, 4 * 500 bytes. In each case the damage comes before it, so it
            // must be clear.
            EXPECT_TRUE(
                std::all_of(pixels.end() - 4 * size.x, pixels.end(), [](int byte) { return byte == 0; }));
            Frames::Run(0.01);
            // Asking again must not log again: one line for each sheet, whether it was read ahead
            // or at once.
            sheet.Pixels();
            ASSERT_EQ(log.lines.size(), 1u) << bytes.size();
            EXPECT_NE(log.lines[0].find("sheet is missing or broken"), std::string::npos);
        }
    }
}
