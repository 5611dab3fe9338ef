#pragma once
#include "engine/draw/Camera.h"

// Draws the frame: for each camera in its order the world's objects, then what painters add to it, and at
// last, over everything, what they add without a camera.
class Renderer {
public:
    // The interface draws its canvases through this. The camera is null for what lies over everything: there
    // the world is measured in the screen's pixels, from the lower left.
    using Painter = void (*)(const Camera* camera, const glm::mat4& view, const glm::mat4& projection);
    static void AddPainter(Painter painter);

    // All of the above. Called once in each frame that is drawn.
    static void DrawFrame();
    // What painters add to a camera's picture. The camera calls it.
    static void Paint(const Camera* camera);

    // How much the last frame asked of the driver.
    struct Figures {
        int drawCalls = 0;
        int triangles = 0;
    };
    static const Figures& LastFrame();

    // Counts a call made by a painter.
    static void CountDraw(int triangles);
};
