/*
 * Runs each frame in two phases. First cameras and painters see, which outdates the parts of the
 * screen that changed; then, only if something is outdated, they paint through the kept frame.
 * Both phases take the cameras in their order and end with the painters' turn without a camera, so
 * that this lies on top. CountDraw adds up the figures while painting.
 */
#include "engine/draw/Renderer.h"

#include "engine/draw/Device.h"
#include "engine/draw/FolderSheet.h"
#include "engine/draw/KeptFrame.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Errors.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <utility>

namespace {

std::vector<Renderer::Painter> painters;
Renderer::Figures counted;
Renderer::Figures lastFrame;
bool hasDrawn = false;
bool seesAgain = false;

// Only compared with the present cameras, never followed, as a camera may be gone by now.
std::vector<const Camera*> seenCameras; // in their order

// Without a camera, pixels are mapped from the lower left: on a screen of 1920 by 1080, (960, 540)
// lands in the middle.
glm::mat4 ToScreen(const Camera* camera) {
    const glm::vec2 size = Screen::Size();
    return camera ? camera->Projection() * camera->View() : glm::ortho(0.0f, size.x, 0.0f, size.y);
}

void SeeAll() {
    const auto isSame = [](const Ref<Camera>& now, const Camera* before) { return now.Get() == before; };
    const std::vector<Ref<Camera>>& cameras = Camera::Active();
    // A camera that came, went or changed its place in the order can alter any pixel, so
    // everything is outdated.
    if (!std::ranges::equal(cameras, seenCameras, isSame)) {
        Screen::Outdate();
        seenCameras.clear();
        for (const Ref<Camera>& camera : cameras) seenCameras.push_back(camera.Get());
    }
    for (const Ref<Camera>& camera : cameras) {
        Errors::Guard(*camera, [&] { camera->See(); });
    }
    Renderer::See(nullptr);
}

void PaintAll() {
    FolderSheet::BeginFrame();
    Device::SetTarget(nullptr);
    // Clearing twice would cost a driver without a graphics chip more than all tiles.
    const auto clearsScreen = [](const Ref<Camera>& camera) { return camera->clears && !camera->target; };
    const bool isCleared = std::ranges::any_of(Camera::Active(), clearsScreen);
    if (!isCleared) Device::Clear({0, 0, 0, 1});
    for (const Ref<Camera>& camera : Camera::Active()) {
        Errors::Guard(*camera, [&] { camera->Paint(); });
    }
    // A camera may have left its own target set.
    Device::SetTarget(nullptr);
    Renderer::Paint(nullptr);
}

}

void Renderer::AddPainter(const Painter& painter) {
    // Adding the same painter again changes nothing, so it is not drawn twice.
    if (std::ranges::find(painters, painter) == painters.end()) painters.push_back(painter);
}

void Renderer::DrawFrame() {
    SeeAll();
    // The flag is reset before the second pass, so there are at most two in a frame; a wish that
    // comes during the second waits for the next frame.
    if (std::exchange(seesAgain, false)) SeeAll();
    const Rect outdated = Screen::TakeOutdated();
    hasDrawn = outdated.size.x > 0;
    if (!hasDrawn) return;
    static KeptFrame& kept = *new KeptFrame;
    // Reset only when drawing, so LastFrame keeps the figures of the last frame that was drawn,
    // through all that were skipped.
    counted = {};
    kept.Draw(outdated, &PaintAll);
    lastFrame = counted;
    Screen::TakeOutdated(); // by pixels that came while it was drawn, and so are in it
}

bool Renderer::HasDrawn() {
    return hasDrawn;
}

void Renderer::See(const Camera* camera) {
    const glm::mat4 toScreen = ToScreen(camera);
    for (const Painter& painter : painters) {
        Errors::Guard("drawing", [&] { painter.see(camera, toScreen); });
    }
}

void Renderer::Paint(const Camera* camera) {
    const glm::mat4 toScreen = ToScreen(camera);
    for (const Painter& painter : painters) {
        Errors::Guard("drawing", [&] { painter.draw(camera, toScreen); });
    }
}

void Renderer::SeeAgain() {
    seesAgain = true;
}

const Renderer::Figures& Renderer::LastFrame() {
    return lastFrame;
}

void Renderer::CountDraw(int triangles) {
    ++counted.drawCalls;
    counted.triangles += triangles;
}
