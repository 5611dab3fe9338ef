/*
 * Draws into a render target of its own and shows it again later, either in place of everything or
 * blended over an area. Begin comes first, since both ways of showing need the picture it makes,
 * and it leaves that picture as the target until the caller sets another.
 */
#include "engine/draw/StillPicture.h"

#include "engine/draw/Device.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Shader.h"
#include "engine/draw/VertexBuffer.h"
#include "engine/scene/Place.h"

#include <array>

namespace {

// Covers the screen, and more.
struct Triangle : VertexBuffer {
    Triangle() : VertexBuffer(sizeof(glm::vec2), {{2, 0}}) {
        // The long side runs through (1, 1), so the square from -1 to 1 lies inside.
        constexpr std::array corners = {glm::vec2(-1, -1), glm::vec2(3, -1), glm::vec2(-1, 3)};
        constexpr std::array<std::uint32_t, 3> indexes = {0, 1, 2};
        SetCorners(corners);
        SetIndexes(indexes);
    }
};

const Shader& Program() {
    static const Shader& shader = *new Shader("still"); // its only picture is at unit 0
    return shader;
}

}

// The shader is made with the scene, not in the middle of the first tile's flight.
StillPicture::StillPicture() {
    Program();
}
StillPicture::~StillPicture() = default;

void StillPicture::Begin(glm::ivec2 screen, int rows) {
    const glm::ivec2 size(screen.x, rows);
    if (!picture || picture->Size() != size) {
        picture = std::make_unique<RenderTarget>(size, RenderTarget::Edges::Plain);
    }
    Device::SetTarget(picture.get());
    Device::SetWhole(screen);
}

void StillPicture::Show() const {
    Device::Replace(*picture);
    Renderer::CountDraw(2);
}

void StillPicture::ShowOver(const Rect& area) const {
    static const VertexBuffer& triangle = *new Triangle;
    Device::SetBlending(Device::Blending::Over);
    Device::SetSides(Device::Sides::Both);
    // The triangle covers everything, so the clip alone decides what is painted.
    Device::SetClip(area);
    Program().Use();
    picture->Result().Bind();
    triangle.Draw();
    // A clip left set would cut whatever is drawn next.
    Device::ClearClip();
    Renderer::CountDraw(1);
}
