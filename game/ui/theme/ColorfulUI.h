#pragma once
#include "engine/ui/Graphic.h"

#include <vector>

struct ThemeColors;

// Gives parts of a screen the colours of the room that the player is in.
class ColorfulUI : public Component {
public:
    std::vector<Ref<Graphic>> MainColorObjects;
    std::vector<Ref<Graphic>> MainColorDarkerObjects;
    std::vector<Ref<Graphic>> MainColorDarkestObjects;
    std::vector<Ref<Graphic>> SecondaryColorObjects; // keep their own opacity
    std::vector<Ref<Graphic>> TransparentMainColorObjects;
    std::vector<Ref<Graphic>> TransparentSecondaryColorObjects;
    std::vector<Ref<Graphic>> ButtonMainColorObjects;
    std::vector<Ref<Graphic>> PrizeMainColorObjects;

    void SetColors();
    static void SetColor(const std::vector<Ref<Graphic>>& images, Color color);
    static void SetColorKeepAlpha(const std::vector<Ref<Graphic>>& images, Color color);

    void Fields(FieldList& f) override;

protected:
    void Created() override { SetColors(); }

    void SetAllButSecondary(const ThemeColors& colors);
};
