/*
 * Recolours the parts of one picture and keeps the halo as an object apart, so a tile can be dark
 * and have a halo at once.
 */
#include "game/minigames/hilo/HiLoBone.h"

#include "engine/ui/Panel.h"
#include "game/tutorial/PicturedTile.h"

namespace {

constexpr Color light = Color::Hex(0xFFFFFF);
constexpr Color dark = light * 0.67f;

}

void HiLoBone::Fields(FieldList& f) {
    f("bone", bone);
    f("picture", picture);
    f("parts", parts);
    f("halo", halo);
}

void HiLoBone::Show(const Bone& newBone) {
    bone = newBone;
    picture->Show({bone.Top(), bone.Bottom()});
}

void HiLoBone::SetDark(bool isDark) {
    // The colour is set outright, so repeated calls don't darken a tile further.
    for (const Ref<Graphic>& part : parts) part->color = isDark ? dark : light;
}

void HiLoBone::ShowHalo(const Color& color) {
    halo->color = color;
    halo->Object().SetActive(true);
}

void HiLoBone::HideHalo() {
    halo->Object().SetActive(false);
}
