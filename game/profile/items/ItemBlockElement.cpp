/*
 * Tints the listed images in one of two colours, by whether the player owns the thing. The whole
 * colour is replaced, opacity included.
 */
#include "game/profile/items/ItemBlockElement.h"

#include "engine/ui/Graphic.h"

void ItemBlockElement::Fields(FieldList& f) {
    f("changeColorImages", changeColorImages);
    f("AVALIABLECOLOR", AVALIABLECOLOR);
    f("UNAVALIABLECOLOR", UNAVALIABLECOLOR);
    f.Action("Press", &ItemBlockElement::Press);
}

void ItemBlockElement::SetColor(bool isAvaliable) const {
    for (const Ref<Graphic>& image : changeColorImages)
        image->color = isAvaliable ? AVALIABLECOLOR : UNAVALIABLECOLOR;
}
