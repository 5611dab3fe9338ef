#pragma once
#include "engine/draw/Camera.h"

// Draws the frame: for each camera in its order the world's objects, then what painters add to it, and at
// last, over everything, what they add without a camera.
//
// It looks first, as most of the time nothing moves: a frame that is on the screen already is not drawn
// again.
class Renderer {
public:
    // The interface draws its canvases through this. The camera is null for what lies over everything: there
    // the world is measured in the screen's pixels, from the lower left.
    struct Painter {
        using Step = void (*)(const Camera* camera, const glm::mat4& toScreen);
        Step see; // outdates the parts of the screen in which something has changed
        Step draw;
        bool operator==(const Painter&) const = default;
    };
    static void AddPainter(const Painter& painter);

    // All of the above. Called once in each frame.
    static void DrawFrame();
    // Whether the last frame brought something new to the screen.
    static bool HasDrawn();

    // What painters add to a camera's picture. The camera calls it.
    static void See(const Camera* camera);
    static void Paint(const Camera* camera);
    // For a painter that found while it saw that it has to begin anew with all that it has seen in this
    // frame.
    static void SeeAgain();

    // How much the last frame that was drawn asked of the driver.
    struct Figures {
        int drawCalls = 0;
        int triangles = 0;
    };
    static const Figures& LastFrame();

    // Counts a call made by a painter.
    static void CountDraw(int triangles);
};
