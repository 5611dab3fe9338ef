/*
 * Draws a tile as two pictures, one for each half, chosen by its pips.
 */
#include "game/tutorial/PicturedTile.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"

#include <fmt/format.h>

namespace {

void ShowHalf(Image& half, float pips) {
    half.Object().SetActive(pips > 0);
    // A blank half is hidden and loads no picture; 5 loads "pips-5".
    if (pips > 0) half.picture = Picture::Load(fmt::format("pips-{:.0f}", pips));
}

}

void PicturedTile::Fields(FieldList& f) {
    f("bone", bone);
    f("first", first);
    f("second", second);
}

void PicturedTile::Show(glm::vec2 newBone) {
    bone = newBone;
    ShowHalf(*first, bone.x);
    ShowHalf(*second, bone.y);
}
