/*
 * Starts the app with a hidden window, paints one frame and reads the saved PNG back, to show that
 * drawing and saving work with no window at all. The shader source is written into a temporary
 * resource folder first, because the drawing handler loads it by name when it first paints. That
 * handler stays registered after the test, so a flag turns its work on just for the frame that is
 * checked.
 */
#include "engine/App.h"
#include "engine/draw/Device.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Shader.h"
#include "engine/draw/Texture.h"
#include "engine/draw/VertexBuffer.h"
#include "engine/scene/Frames.h"
#include "engine/store/Files.h"

#include <SDL_image.h>
#include <array>
#include <filesystem>
#include <gtest/gtest.h>

namespace {

constexpr std::string_view flat = R"(
#ifdef VERTEX
layout(location = 0) in vec2 corner;
void main() { gl_Position = vec4(corner, 0, 1); }
#else
uniform sampler2D picture;
out vec4 pixel;
void main() { pixel = texture(picture, vec2(0.5)); }
#endif
)";

Own<Picture> NewPicture(std::initializer_list<std::uint8_t> color) {
    Bitmap bitmap{glm::ivec2(1)};
    bitmap.bytes = color;
    return Picture::FromBitmap("color", std::move(bitmap));
}

bool isHalfDrawn = false; // else the tests after this one would see it too

// The lower half of the screen in half see-through red. Others that are first needed meanwhile change
// nothing.
void DrawLowerHalf() {
    if (!isHalfDrawn) return;
    // Shader and buffer are made on the first painted frame, when the app has already started, and
    // are never destroyed, so no destructor runs for them at exit.
    static const Shader& shader = *new Shader("flat");
    static VertexBuffer& buffer = *new VertexBuffer(sizeof(glm::vec2), {{2, 0}});
    constexpr std::array corners = {glm::vec2(-1, -1), glm::vec2(1, -1), glm::vec2(1, 0), glm::vec2(-1, 0)};
    constexpr std::array<std::uint32_t, 6> indexes = {0, 1, 2, 0, 2, 3};
    buffer.SetCorners(corners);
    buffer.SetIndexes(indexes);
    Device::SetTarget(nullptr);
    Device::SetBlending(Device::Blending::Over);
    Device::SetSides(Device::Sides::Front);
    shader.Use();
    const Own<Picture> red = NewPicture({128, 0, 0, 128}), green = NewPicture({0, 255, 0, 255});
    const Own<Picture> seenByCamera = Picture::ForCamera("camera", {8, 8});
    // Red is bound before the other two pictures are asked for their pixels. If that left another
    // texture bound, the quad would come out in the wrong colour.
    red->Pixels().Bind();
    green->Pixels();
    seenByCamera->Pixels();
    buffer.Draw();
}

Uint32 PixelAt(const SDL_Surface& surface, int x, int y) {
    const Uint8* pixel =
        static_cast<const Uint8*>(surface.pixels) + y * surface.pitch + x * surface.format->BytesPerPixel;
    // Packs the first three bytes as 0xRRGGBB, so a shift by 16 leaves red alone.
    return pixel[0] << 16 | pixel[1] << 8 | pixel[2];
}

}

TEST(App, saves_what_a_player_sees_without_a_display) {
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("pipwright-app-" + std::to_string(getpid()));
    Files::SetResourceFolder(folder);
    Files::Write(folder / "shaders/flat.glsl", flat);
    ASSERT_TRUE(App::Start({.size = {320, 200}, .isHidden = true}));
    EXPECT_FALSE(App::HasWindow());
    Frames::Add(Frames::Place::Drawing, &DrawLowerHalf);
    isHalfDrawn = true;
    Screen::SetSize({160, 100}); // as when a phone is turned
    App::RunFrame(1 / 60.0);
    ASSERT_TRUE(App::SavePicture(folder / "picture.png"));
    isHalfDrawn = false;

    SDL_Surface* picture = IMG_Load((folder / "picture.png").c_str());
    ASSERT_TRUE(picture);
    EXPECT_EQ(glm::ivec2(picture->w, picture->h), glm::ivec2(160, 100));
    EXPECT_EQ(PixelAt(*picture, 80, 25), 0u);
    // Row 75 of 100 counts from the top and so lies in the painted half. Red 128 over black stays
    // 128, give or take one for rounding.
    EXPECT_NEAR(PixelAt(*picture, 80, 75) >> 16, 128, 1);
    SDL_FreeSurface(picture);
    std::filesystem::remove_all(folder);
}
