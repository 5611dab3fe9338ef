#include "engine/draw/Renderer.h"

#include "engine/draw/Device.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Errors.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

namespace {

std::vector<Renderer::Painter> painters;
Renderer::Figures counted;
Renderer::Figures lastFrame;

void Paint(const Camera* camera, const glm::mat4& view, const glm::mat4& projection) {
    for (const Renderer::Painter painter : painters) {
        Errors::Guard("drawing", [&] { painter(camera, view, projection); });
    }
}

}

void Renderer::AddPainter(Painter painter) {
    if (std::ranges::find(painters, painter) == painters.end()) painters.push_back(painter);
}

void Renderer::DrawFrame() {
    counted = {};
    Device::SetTarget(nullptr);
    Device::Clear({0, 0, 0, 1});
    for (const Ref<Camera>& camera : Camera::Active()) DrawCamera(*camera);

    Device::SetTarget(nullptr);
    const glm::vec2 size = Screen::Size();
    Paint(nullptr, glm::mat4(1), glm::ortho(0.0f, size.x, 0.0f, size.y));
    lastFrame = counted;
}

void Renderer::DrawCamera(const Camera& camera) {
    const RenderTarget* picture = camera.target ? camera.target->Target() : nullptr;
    Device::SetTarget(picture);
    if (camera.clears) Device::Clear(camera.background);
    Paint(&camera, camera.View(), camera.Projection());
    if (picture) picture->Finish();
}

const Renderer::Figures& Renderer::LastFrame() {
    return lastFrame;
}

void Renderer::CountDraw(int triangles) {
    ++counted.drawCalls;
    counted.triangles += triangles;
}
