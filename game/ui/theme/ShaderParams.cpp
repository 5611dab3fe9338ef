/*
 * Recolours a picture by setting three colours in its own copy of the material.
 */
#include "game/ui/theme/ShaderParams.h"

#include "engine/ui/Image.h"

void ShaderParams::SetModifiedInstance(Image& graphic) const {
    // GetModified writes into the material in place, so its returned reference can be dropped.
    if (graphic.material) GetModified(graphic.material.OwnCopy());
}

Material& TwoColorsLerpParams::GetModified(Material& material) const {
    material.SetColor("_FColor", whiteColor);
    material.SetColor("_SColor", blackColor);
    material.SetColor("_Color", tintColor);
    return material;
}

void TwoColorsLerpParams::Fields(FieldList& f) {
    f("whiteColor", whiteColor);
    f("blackColor", blackColor);
    f("tintColor", tintColor);
}
