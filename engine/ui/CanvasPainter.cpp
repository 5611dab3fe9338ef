/*
 * Keeps the list of enabled canvases and leads them through a frame: FitAll sizes them at layout,
 * See refreshes their batches and reports which parts of the screen changed, Draw draws them. The
 * renderer gets See and Draw as a pair and passes a camera, or null for what lies over everything.
 * Both go through ForEachSeen and so agree on which canvases are seen and in what order. At
 * searches the same list from the front to find what a pointer meets.
 */
#include "engine/ui/CanvasPainter.h"

#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Frames.h"
#include "engine/ui/GraphicBatch.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <ranges>

namespace {

// From one size of letters in the world to the next.
constexpr float letterStep = 1.25f;

// Plain pointers, so a canvas has to be removed before it ends. New ones go to the end; Sort
// restores the order before drawing or searching.
std::vector<Canvas*> canvases; // from back to front

// A canvas as a camera sees it.
struct Shown {
    const Canvas* canvas;
    const Camera* camera;
    glm::mat4 toScreen;
    bool operator==(const Shown&) const = default;
};

void OutdateAround(const Box& changed, const glm::mat4& toScreen) {
    // The box is empty: nothing changed.
    if (changed.min.x > changed.max.x) return;
    Box seen;
    for (const glm::vec3 corner : changed.Corners()) {
        const glm::vec4 point = toScreen * glm::vec4(corner, 1);
        if (point.w <= 0) return Screen::Outdate(); // it reaches behind the camera
        seen.Add(glm::vec3(point) / point.w);
    }
    // From -1..1 to pixels: on a screen 1920 wide, 0.5 becomes 960 + 0.5 * 960 = 1440. Rounding
    // outwards takes in pixels that are covered only in part.
    const glm::vec2 half = glm::vec2(Screen::Size()) * 0.5f;
    const glm::vec2 min = glm::floor(half + glm::vec2(seen.min) * half) - 1.0f;
    const glm::vec2 max = glm::ceil(half + glm::vec2(seen.max) * half) + 1.0f;
    Screen::Outdate({min, max - min});
}

// Nearly always in order already.
void Sort(auto& list) {
    const auto order = [](const auto* each) { return each->order; };
    // Stable, so canvases of equal order keep their places and do not swap from frame to frame.
    if (!std::ranges::is_sorted(list, {}, order)) std::ranges::stable_sort(list, {}, order);
}

}

void CanvasPainter::Add(Canvas& canvas) {
    Renderer::AddPainter({&See, &Draw});
    Frames::Add(Frames::Place::Layout, &FitAll);
    canvases.push_back(&canvas);
}

void CanvasPainter::Remove(Canvas& canvas) {
    std::erase(canvases, &canvas);
    // Its batch no longer reports changes, so what it covered is repainted with the whole screen.
    Screen::Outdate();
}

// They follow their cameras, and what was changed about them.
void CanvasPainter::FitAll() {
    for (Canvas* canvas : canvases) canvas->Fit();
}

// --- Who sees what

bool CanvasPainter::Sees(const Camera* camera, const Canvas& canvas) {
    switch (canvas.mode) {
    case Canvas::Mode::Overlay: return !camera;
    case Canvas::Mode::Camera: return camera && canvas.SeenBy() == camera;
    case Canvas::Mode::World: return camera && camera->Sees(canvas.Object());
    }
    return false;
}

// First what stands in the world, then what lies in front of the camera.
template<class Action>
void CanvasPainter::ForEachSeen(const Camera* camera, Action action) {
    // The action must not add or remove canvases, as that would invalidate the loops below.
    Sort(canvases);
    for (const bool isInWorld : {true, false}) {
        for (Canvas* canvas : canvases) {
            if ((canvas->mode == Canvas::Mode::World) == isInWorld && Sees(camera, *canvas)) action(*canvas);
        }
    }
}

void CanvasPainter::See(const Camera* camera, const glm::mat4& toScreen) {
    // They outlast the call: shown collects the canvases of each camera's pass until the pass
    // without a camera ends the round.
    static std::vector<Shown> shown, shownBefore;
    ForEachSeen(camera, [&](Canvas& canvas) {
        const SceneObject& root = canvas.Object();
        const bool isInWorld = canvas.mode == Canvas::Mode::World;
        const glm::vec2 middle = isInWorld ? glm::vec2(0) : canvas.PixelSize() * 0.5f;
        canvas.batch->Refresh(root, {canvas.PixelsPerUnit(), middle});
        const glm::mat4 place = toScreen * root.World();
        shown.push_back({&canvas, camera, place});
        OutdateAround(canvas.batch->TakeChanged(), place);
    });
    if (camera) return;
    // What lies over everything is looked at last.
    if (shown != shownBefore) Screen::Outdate();
    // Keeps this round for the next comparison, in which a canvas that came, went, moved or
    // changed its turn makes a difference.
    shown.swap(shownBefore);
    shown.clear();
}

void CanvasPainter::Draw(const Camera* camera, const glm::mat4& toScreen) {
    ForEachSeen(camera, [&](Canvas& canvas) { canvas.batch->Draw(toScreen * canvas.Object().World()); });
}

float CanvasPainter::PixelsPerUnit(const SceneObject& object) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return 1;
    const glm::vec3 place = object.WorldPosition();
    const float distance = camera->WorldToScreen(place).z;
    // Measures how much of the world one pixel covers at the object's distance, by going one pixel
    // to the right.
    const glm::vec2 middle = glm::vec2(camera->PixelSize()) * 0.5f;
    const glm::vec3 from = camera->ScreenToWorld({middle, distance});
    const glm::vec3 to = camera->ScreenToWorld({middle + glm::vec2(1, 0), distance});
    const float pixels = object.WorldScale().x / std::max(glm::distance(from, to), 0.000001f);
    // Rounds up to a power of 1.25: 3 pixels lie between 2.44 and 3.05, its fourth and fifth
    // powers, and give 3.05. The lower limit keeps the logarithm finite.
    return std::pow(letterStep, std::ceil(std::log(std::max(pixels, 0.001f)) / std::log(letterStep)));
}

// --- Pointers

Ref<Graphic> CanvasPainter::At(glm::vec2 screenPoint) {
    Sort(canvases);
    const auto find = [=](const Camera* camera, bool isInWorld) -> Graphic* {
        for (Canvas* canvas : std::views::reverse(canvases)) {
            if ((canvas->mode == Canvas::Mode::World) != isInWorld || !Sees(camera, *canvas)) continue;
            Graphic* graphic = canvas->batch->At(canvas->Object(), canvas->FromScreen(screenPoint));
            if (graphic) return graphic;
        }
        return nullptr;
    };
    // The reverse of drawing: first what lies over everything, then for each camera the canvases
    // in front of it before those in the world.
    if (Graphic* graphic = find(nullptr, false)) return graphic;
    for (const Ref<Camera>& camera : std::views::reverse(Camera::Active())) {
        if (camera->target) continue;
        for (const bool isInWorld : {false, true}) {
            if (Graphic* graphic = find(camera.Get(), isInWorld)) return graphic;
        }
    }
    return nullptr;
}
