#pragma once
#include "engine/scene/Place.h"

#include <memory>

class RenderTarget;

// The menu as it was seen last, as a picture: while only a button moves, only what is around it is drawn
// anew. A table does without. It keeps pictures of what rests on it, and has no memory for one more.
class KeptFrame {
public:
    KeptFrame();
    ~KeptFrame();

    // Shows the frame that this draws, of which only one part is different from the last one.
    void Draw(const Rect& outdated, void (*draw)());

private:
    std::unique_ptr<RenderTarget> picture;
    bool isCurrent = false;
};
