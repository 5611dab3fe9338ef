#pragma once
#include "engine/draw/Bitmap.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Event.h"
#include "engine/scene/Place.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/ScratchArea.h"

#include <cstdint>
#include <future>
#include <string>
#include <vector>

// A picture that a finger scratches off what lies behind it, as on a scratch card. It follows the finger on
// the area that it names, together with all other covers there:
//
//     <ScratchCover picture="scratch-cover" area="#card"/>
//
// It lives in memory, where it is also known how much of it has gone. Another thread brings it there, while
// the picture is shown as any other.
class ScratchCover : public Graphic {
public:
    Ref<Picture> picture;      // one of assets/pictures; another one covers all again
    Ref<ScratchArea> area;     // none: only Scratch has an effect
    float width = 104;         // of the line that a finger leaves, in its own units
    bool isScratchable = true; // or fingers leave it whole

    Event<const Rect&> OnScratched; // after each piece of a line, with the part that it has touched

    // Takes off a line between two points of its object's space. Tells which part it has touched.
    Rect Scratch(glm::vec2 from, glm::vec2 to);
    // Is whole again.
    void Clear();

    // How much has gone, of all or of a part, from 0 to 1.
    float Scratched();
    float Scratched(const Rect& part);
    static bool Overlap(const Rect& part, const Rect& touched);

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    bool IsOutdated() override;
    void Paint(Brush& brush) override;

private:
    struct Pixels {
        Bitmap whole, seen;
        std::vector<std::uint8_t> left;
        Bitmap fresh; // for the graphics chip
    };
    static Pixels ReadPixels(const std::string& name);

    // Some of its pixels, counted from the upper left. The end is not among them.
    struct Part {
        glm::ivec2 start{0}, end{0};
        bool IsEmpty() const { return end.x <= start.x || end.y <= start.y; }
        Part With(const Part& other) const;
    };
    struct Line;

    void Follow(const PointerEvent& stroke);
    void ReadAhead();
    bool IsAhead() const;
    void Read();
    glm::vec2 PixelsPerUnit() const;
    glm::vec2 ToPixels(glm::vec2 ownPoint) const;
    Part ToPixels(const Rect& area) const;
    void Rub(const Line& line, int y, glm::ivec2 ends);
    void Show(int y, glm::ivec2 ends);

    Ref<Picture> readPicture, awaitedPicture, paintedPicture;
    std::future<Pixels> reading;
    Bitmap whole;                   // as it is untouched
    Bitmap seen;                    // as it is now
    std::vector<std::uint8_t> left; // for each pixel, how much of it is still there
    int gone = 0;                   // pixels
    Part touchedPart;               // since it was whole
    Part changed;                   // since the last frame
    Own<Picture> shown;
};
