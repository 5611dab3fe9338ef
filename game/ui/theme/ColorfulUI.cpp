/*
 * Paints lists of graphics in the colors of the current ColorfulUIData, one list for each color
 * role. SetColors does it all; SetAllButSecondary takes any set of theme colors and leaves the
 * secondary list to its caller.
 */
#include "game/ui/theme/ColorfulUI.h"

#include "game/ui/theme/ColorfulUIData.h"

void ColorfulUI::SetColors() {
    const Ref<ColorfulUIData> room = ColorfulUIData::I;
    // Without color data the graphics keep the colors they have.
    if (!room) return;
    SetAllButSecondary(*room);
    // Apart from the others, because these graphics keep their own transparency.
    SetColorKeepAlpha(SecondaryColorObjects, room->SecondaryColor);
}

void ColorfulUI::SetAllButSecondary(const ThemeColors& colors) {
    SetColor(MainColorObjects, colors.MainColor);
    SetColor(MainColorDarkerObjects, colors.MainDarkerColor);
    SetColor(MainColorDarkestObjects, colors.MainDarkestColor);
    SetColor(TransparentMainColorObjects, colors.TransparentMainColor);
    SetColor(TransparentSecondaryColorObjects, colors.TransparentSecondaryColor);
    SetColor(ButtonMainColorObjects, colors.RoomButtonMainColor);
    SetColor(PrizeMainColorObjects, colors.RoomPrizeBackColor);
}

void ColorfulUI::SetColor(const std::vector<Ref<Graphic>>& images, Color color) {
    for (const Ref<Graphic>& image : images) {
        // Empty places in a list are skipped. The alpha of the new color replaces that of the
        // graphic.
        if (image) image->color = color;
    }
}

void ColorfulUI::SetColorKeepAlpha(const std::vector<Ref<Graphic>>& images, Color color) {
    for (const Ref<Graphic>& image : images) {
        // A graphic with alpha 0.5 stays at 0.5, whatever alpha the new color has.
        if (image) image->color = color.WithAlpha(image->color.a);
    }
}

void ColorfulUI::Fields(FieldList& f) {
    f("MainColorObjects", MainColorObjects);
    f("MainColorDarkerObjects", MainColorDarkerObjects);
    f("MainColorDarkestObjects", MainColorDarkestObjects);
    f("SecondaryColorObjects", SecondaryColorObjects);
    f("TransparentMainColorObjects", TransparentMainColorObjects);
    f("TransparentSecondaryColorObjects", TransparentSecondaryColorObjects);
    f("ButtonMainColorObjects", ButtonMainColorObjects);
    f("PrizeMainColorObjects", PrizeMainColorObjects);
}
