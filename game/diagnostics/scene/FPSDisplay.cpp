/*
 * Keeps a smoothed real frame time and prints it each frame, sized to the screen.
 */
#include "game/diagnostics/scene/FPSDisplay.h"

#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"

namespace {

constexpr float smoothing = 0.1f; // what a new frame counts
constexpr int percentOfScreen = 2;

}

void FPSDisplay::Frame() {
    // Steady frames of 10 ms give 1, 1.9 and 2.71 ms, so the first readings are too low.
    deltaTime += (Clock::RealDelta() - deltaTime) * smoothing;
    const Ref<Text> text = Object().Get<Text>();
    const Ref<Canvas> canvas = Canvas::Of(Object());
    const int pixels = Screen::Size().y * percentOfScreen / 100;
    text->style.size = static_cast<float>(pixels) / (canvas ? canvas->PixelsPerUnit() : 1);
    text->Print("{:.1f} ms ({:.0f} fps)", deltaTime * 1000, 1 / deltaTime);
}
