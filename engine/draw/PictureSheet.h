#pragma once

class RenderTarget;
class Texture;

// The pixels that one or many pictures are a part of. They go to the graphics chip when they are first drawn,
// so a screen costs only what it shows.
class PictureSheet {
public:
    virtual ~PictureSheet() = default;

    // To be asked for in each frame, as they may have gone and come again since the last one.
    virtual const Texture& Pixels() = 0;
    // They will be asked for soon.
    virtual void ReadAhead() {}
    // Where a camera draws, null for all other sheets.
    virtual const RenderTarget* Target() { return nullptr; }
};
