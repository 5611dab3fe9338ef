#pragma once
#include "engine/draw/MaterialPicture.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Shared.h"
#include "engine/ui/Corners.h"
#include "engine/ui/Fill.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/IContent.h"

// A picture, stretched over its object's rectangle. Without a picture it is a plain area of its colour.
class Image : public Graphic, public IContent {
public:
    Ref<Picture> picture;
    Ref<Picture> overridePicture; // shown in place of the picture while it is set
    Shared<Material> material;    // paints the picture, if set: as a part of a fade, out of focus
    bool keepsAspect = false;     // lies in the middle of the rectangle, as large as it fits
    Corners radius;               // cuts its corners round; a large one makes it a circle
    float fraction = 1;           // how much of it is seen
    Fill fill = Fill::Right;      // and from where

    float ContentWidth() override;
    float ContentHeight(float width) override;

    void Fields(FieldList& f) override;

protected:
    bool IsOutdated() override;
    void Paint(Brush& brush) override;

private:
    struct State {
        Ref<Picture> picture;
        bool keepsAspect;
        Corners radius;
        float fraction;
        Fill fill;
        bool operator==(const State&) const = default;
    };
    State Now();
    Rect Area() const;
    void PaintPlain(Brush& brush, const Rect& area) const;
    void PaintPart(Brush& brush, const Rect& area, const glm::vec4& part, const Rect& shape) const;
    void PaintSlices(Brush& brush, const Rect& area) const;

    State painted{};
    std::unique_ptr<MaterialPicture> materialPicture;
};
