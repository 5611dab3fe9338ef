#pragma once
#include "engine/draw/Material.h"

// What a material makes of a picture, for the interface: one that turns into another, a backdrop out of
// focus. It is only painted anew when something about it has changed.
class MaterialPicture {
public:
    // Asked for while a frame is drawn. The picture is the material's _MainTex, if it has none of its own.
    Ref<Picture> Refresh(const Material& material, Ref<Picture> picture, glm::ivec2 size);

private:
    Own<Picture> result;
    Ref<Picture> paintedPicture;
    std::uint64_t paintedVersion = 0;
};
