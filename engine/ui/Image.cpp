#include "engine/ui/Image.h"

#include <algorithm>

void Image::SetNativeSize() {
    if (picture) Object().SetSize(picture->Size());
}

float Image::ContentWidth() {
    return picture ? picture->Size().x : 0;
}

// Wider than the picture, it grows in proportion.
float Image::ContentHeight(float width) {
    if (!picture) return 0;
    const glm::vec2 size = picture->Size();
    return keepsAspect && size.x > 0 ? size.y * width / size.x : size.y;
}

Image::State Image::Now() const {
    return {overridePicture ? overridePicture : picture, keepsAspect, radius, fraction, fill};
}

bool Image::IsOutdated() {
    return Now() != drawn;
}

void Image::Draw(Brush&) {
    drawn = Now();
}

void Image::Fields(FieldList& f) {
    Graphic::Fields(f);
    f("picture", picture);
    f("overridePicture", overridePicture);
    f("keepsAspect", keepsAspect);
    f("radius", radius);
    f("fraction", fraction);
    f("fill", fill);
}
