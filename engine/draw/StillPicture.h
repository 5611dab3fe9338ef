#pragma once
#include <glm/vec2.hpp>
#include <memory>

class RenderTarget;

// The world as it was drawn last. Most of the time nothing moves on a table: then showing this again takes a
// third of the work.
class StillPicture {
public:
    StillPicture();
    ~StillPicture();

    // What is drawn from now on goes into it.
    void Begin(glm::ivec2 size);
    // Draws on the screen again, and first of all this.
    void Show();

private:
    std::unique_ptr<RenderTarget> picture;
};
