#pragma once
#include <glm/vec2.hpp>
#include <memory>

struct Rect;
class RenderTarget;

// A part of the world as it was drawn last. Most of a table rests most of the time: then showing this again
// takes a third of the work.
class StillPicture {
public:
    StillPicture();
    ~StillPicture();

    // What is drawn from now on goes into it. It holds so many rows of the screen, from the lowest on.
    void Begin(glm::ivec2 screen, int rows);
    // Puts it in the place of all that was drawn.
    void Show() const;
    // Lays this part of it over what was drawn.
    void ShowOver(const Rect& area) const;

private:
    std::unique_ptr<RenderTarget> picture;
};
