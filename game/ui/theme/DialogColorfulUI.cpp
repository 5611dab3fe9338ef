/*
 * Colours a dialog by a given theme or by the shared room colours.
 */
#include "game/ui/theme/DialogColorfulUI.h"

#include "game/ui/theme/ColorfulUIData.h"

void DialogColorfulUI::SetData(const RoomTheme& data) {
    // Kept so that a theme given before Created is applied again there.
    if (!data.name.empty()) localData = data;
    if (data.name.empty() && !ColorfulUIData::I) return;
    const ThemeColors colors = data.name.empty() ? *ColorfulUIData::I : ThemeColors::Of(data);
    SetAllButSecondary(colors);
    SetColor(SecondaryColorObjects, colors.SecondaryColor);
}
