#include "engine/draw/Texture.h"

#include "engine/draw/BufferFiller.h"
#include "engine/draw/Screen.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <array>
#include <bit>

namespace {

// Pixels may arrive while others are bound to be drawn with. This unit, the last that every phone has, is not
// used for drawing.
constexpr int uploadUnit = 15;

struct PixelFormat {
    GLenum stored;
    GLenum given;
    std::size_t bytes;
};
constexpr std::array formats = {
    PixelFormat{GL_RGBA8, GL_RGBA, 4},
    PixelFormat{GL_R8, GL_RED, 1},
};

const PixelFormat& Of(Texture::Format format) {
    return formats[static_cast<std::size_t>(format)];
}

int HalvingsOf(glm::ivec2 size) {
    return std::bit_width(static_cast<unsigned>(std::max(size.x, size.y))) - 1;
}

}

Texture::Texture(glm::ivec2 size, Format format, int wantedSizes)
    : size(size),
      format(format),
      smallerSizes(std::min(wantedSizes, HalvingsOf(size))) {
    glGenTextures(1, &id);
    Bind(uploadUnit);
    glTexStorage2D(GL_TEXTURE_2D, 1 + smallerSizes, Of(format).stored, size.x, size.y);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, smallerSizes ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    if (format == Format::Shades) {
        for (const GLenum part : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A}) {
            glTexParameteri(GL_TEXTURE_2D, part, GL_RED);
        }
    }
    // A driver that clears the memory itself does so on its own thread, if it is told to begin.
    glFlush();
}

Texture::Texture(glm::ivec2 size, Format format, const void* pixels) : Texture(size, format) {
    Update({0, 0}, size, pixels);
}

Texture::Texture(const Bitmap& bitmap, int smallerSizes)
    : Texture(bitmap.size, Format::Colors, smallerSizes) {
    Update(bitmap);
}

Texture::~Texture() {
    glDeleteTextures(1, &id);
}

std::uint64_t Texture::NextVersion() {
    static std::uint64_t last = 0;
    return ++last;
}

void Texture::NoteChange() const {
    version = NextVersion();
    if (isShown) Screen::Outdate();
}

void Texture::Update(glm::ivec2 corner, glm::ivec2 part, const void* pixels, int halvings) {
    NoteChange();
    Bind(uploadUnit);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, halvings, corner.x, corner.y, part.x, part.y, Of(format).given,
                    GL_UNSIGNED_BYTE, pixels);
}

// By way of a buffer: from the game's own memory the driver would have to take them before the game goes on,
// and first do all that came before.
void Texture::Add(std::span<const Part> parts) {
    static const GLuint buffer = [] {
        GLuint id = 0;
        glGenBuffers(1, &id);
        return id;
    }();
    const auto bytesOf = [this](const Part& part) { return Of(format).bytes * part.size.x * part.size.y; };
    std::size_t bytes = 0;
    for (const Part& part : parts) bytes += bytesOf(part);
    glBindBuffer(GL_PIXEL_UNPACK_BUFFER, buffer);
    BufferFiller filler(GL_PIXEL_UNPACK_BUFFER, bytes);
    for (const Part& part : parts) filler.Add(part.pixels, bytesOf(part));
    Bind(uploadUnit);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    std::size_t start = 0;
    for (const Part& part : parts) {
        glTexSubImage2D(GL_TEXTURE_2D, 0, part.corner.x, part.corner.y, part.size.x, part.size.y,
                        Of(format).given, GL_UNSIGNED_BYTE, reinterpret_cast<const void*>(start));
        start += bytesOf(part);
    }
    glBindBuffer(GL_PIXEL_UNPACK_BUFFER, 0);
}

// The driver could make the smaller sizes too. One that draws without a graphics chip takes ten times as
// long.
void Texture::Update(const Bitmap& bitmap) {
    Update({0, 0}, bitmap.size, bitmap.bytes.data());
    Bitmap smaller;
    for (int i = 1; i <= smallerSizes; ++i) {
        smaller = (i == 1 ? bitmap : smaller).Half();
        Update({0, 0}, smaller.size, smaller.bytes.data(), i);
    }
}

void Texture::Repaint(const Bitmap& bitmap, glm::ivec2 corner, glm::ivec2 part) const {
    NoteChange();
    Bind(uploadUnit);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 0);
    glPixelStorei(GL_UNPACK_ROW_LENGTH, bitmap.size.x);
    glTexSubImage2D(GL_TEXTURE_2D, 0, corner.x, corner.y, part.x, part.y, Of(format).given, GL_UNSIGNED_BYTE,
                    bitmap.At(corner.x, corner.y));
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
}

void Texture::Bind(int unit) const {
    isShown |= unit != uploadUnit;
    glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
    glBindTexture(GL_TEXTURE_2D, id);
}
