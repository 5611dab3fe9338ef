#pragma once
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

// Draws all canvases, with each camera that sees them.
class CanvasPainter {
public:
    static void Add(Canvas& canvas);
    static void Remove(Canvas& canvas);

    // The frontmost graphic at a point of the screen that stops pointers.
    static Ref<Graphic> At(glm::vec2 screenPoint);

    // How large a unit of something in the world is seen, in few steps so that its letters stay the same
    // while it moves.
    static float PixelsPerUnit(const SceneObject& object);

private:
    static bool Sees(const Camera* camera, const Canvas& canvas);
    template<class Action>
    static void ForEachSeen(const Camera* camera, Action action);
    static void See(const Camera* camera, const glm::mat4& toScreen);
    static void Draw(const Camera* camera, const glm::mat4& toScreen);
    static void FitAll();
};
