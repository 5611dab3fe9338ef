#include "engine/draw/Renderer.h"

#include "engine/draw/Device.h"
#include "engine/draw/FolderSheet.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Errors.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

namespace {

std::vector<Renderer::Painter> painters;
Renderer::Figures counted;
Renderer::Figures lastFrame;

}

void Renderer::AddPainter(Painter painter) {
    if (std::ranges::find(painters, painter) == painters.end()) painters.push_back(painter);
}

void Renderer::DrawFrame() {
    counted = {};
    FolderSheet::BeginFrame();
    Device::SetTarget(nullptr);
    // Clearing twice would cost a driver without a graphics chip more than all tiles.
    const auto clearsScreen = [](const Ref<Camera>& camera) { return camera->clears && !camera->target; };
    const bool isCleared = std::ranges::any_of(Camera::Active(), clearsScreen);
    if (!isCleared) Device::Clear({0, 0, 0, 1});
    for (const Ref<Camera>& camera : Camera::Active()) {
        Errors::Guard(*camera, [&] { camera->Draw(); });
    }
    Device::SetTarget(nullptr);
    Paint(nullptr);
    lastFrame = counted;
}

void Renderer::Paint(const Camera* camera) {
    const glm::vec2 size = Screen::Size();
    const glm::mat4 view = camera ? camera->View() : glm::mat4(1);
    const glm::mat4 projection = camera ? camera->Projection() : glm::ortho(0.0f, size.x, 0.0f, size.y);
    for (const Painter painter : painters) {
        Errors::Guard("drawing", [&] { painter(camera, view, projection); });
    }
}

const Renderer::Figures& Renderer::LastFrame() {
    return lastFrame;
}

void Renderer::CountDraw(int triangles) {
    ++counted.drawCalls;
    counted.triangles += triangles;
}
