/*
 * Sets OpenGL's state for whoever draws: target, viewport, blending, culling and clipping.
 * SetTarget decides where the screen's pixels go, from what SetSurface and DrawScreenInto have
 * stored, so these two only take effect on drawing once it is called again. It also sets the
 * limits that SetClip and ClearClip keep to, and the viewport that SetWhole may then replace, so
 * it has to come before them.
 */
#include "engine/draw/Device.h"

#include "engine/draw/RenderTarget.h"
#include "engine/draw/Screen.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <glm/common.hpp>
#include <memory>
#include <optional>

namespace {

Device::Surface surface = Device::Surface::Window;
const RenderTarget* screenPicture = nullptr; // in place of the screen
Rect screenPart;                             // of that picture
std::optional<Rect> limits;                  // of what is drawn now: the rest is clipped away

// As large as the screen is now.
const RenderTarget& Memory() {
    static auto& memory = *new std::unique_ptr<RenderTarget>;
    if (!memory || memory->Size() != Screen::Size()) {
        memory = std::make_unique<RenderTarget>(Screen::Size(), RenderTarget::Edges::Plain);
    }
    return *memory;
}

}

void Device::SetTarget(const RenderTarget* newTarget) {
    target = newTarget;
    limits.reset();
    if (!target && !IsSeen()) limits = Rect();
    // Comes after the line for an unseen surface, so a picture in place of the screen still gets
    // its part drawn.
    if (!target && screenPicture) limits = screenPart;
    // Also when nothing will be seen of it: Mesa's shaders lose their way after frames that go elsewhere.
    const RenderTarget* screen = screenPicture || surface == Surface::Window ? screenPicture : &Memory();
    const RenderTarget* picture = target ? target : screen;
    const glm::ivec2 size = picture ? picture->Size() : Screen::Size();
    glBindFramebuffer(GL_FRAMEBUFFER, picture ? picture->frame : 0);
    glViewport(0, 0, size.x, size.y);
    ClearClip();
}

void Device::SetWhole(glm::ivec2 size) {
    glViewport(0, 0, size.x, size.y);
}

void Device::Clear(const Color& color) {
    // Multiplied by opacity, as the blending expects of all colours. glClear keeps to the scissor
    // area, so under limits only that part is cleared.
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Device::SetBlending(Blending blending) {
    if (blending == Blending::None) return glDisable(GL_BLEND);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void Device::SetSides(Sides sides) {
    if (sides == Sides::Both) return glDisable(GL_CULL_FACE);
    glEnable(GL_CULL_FACE);
    // OpenGL culls back faces unless told otherwise; what changes here is which winding counts as
    // the front.
    glFrontFace(sides == Sides::Front ? GL_CCW : GL_CW);
}

void Device::SetClip(const Rect& area) {
    const Rect within = limits.value_or(area);
    const glm::ivec2 min = glm::max(area.min, within.min), max = glm::min(area.Max(), within.Max());
    // Areas that don't meet would give a negative size, which glScissor refuses: 100 to 200 within
    // 300 to 400 gives 200 - 300 = -100, which becomes 0.
    const glm::ivec2 size = glm::max(max - min, 0);
    glEnable(GL_SCISSOR_TEST);
    glScissor(min.x, min.y, size.x, size.y);
}

void Device::ClearClip() {
    limits ? SetClip(*limits) : glDisable(GL_SCISSOR_TEST);
}

void Device::Replace(const RenderTarget& picture) {
    const glm::ivec2 size = picture.Size();
    // Only the reading side is bound, so the copy goes to the target that SetTarget chose. The
    // scissor area cuts it as well.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, picture.frame);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void Device::Finish() {
    glFinish();
}

void Device::DrawScreenInto(const RenderTarget* picture, const Rect& part) {
    // Kept as a bare pointer: the picture has to live until another one or null takes its place.
    screenPicture = picture;
    screenPart = part;
}

void Device::SetSurface(Surface newSurface) {
    surface = newSurface;
    Screen::Outdate();
}

bool Device::IsSeen() {
    return surface != Surface::Nowhere;
}

Bitmap Device::ReadMemory() {
    // If the screen's size has changed since the drawing, this is a new picture and what was drawn
    // is gone.
    const RenderTarget& memory = Memory();
    memory.Finish();
    Bitmap picture(memory.Size());
    glBindFramebuffer(GL_READ_FRAMEBUFFER, memory.resultFrame);
    glReadPixels(0, 0, picture.size.x, picture.size.y, GL_RGBA, GL_UNSIGNED_BYTE, picture.bytes.data());
    // OpenGL gives the lowest row first, so rows trade places from the outside in; of five, the
    // third stays.
    for (int low = 0, high = picture.size.y - 1; low < high; ++low, --high) {
        std::swap_ranges(picture.At(0, low), picture.At(0, low) + 4 * picture.size.x, picture.At(0, high));
    }
    return picture;
}
