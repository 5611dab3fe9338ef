/*
 * Recolours panels and button faces by the ratio between the current MainColor and the default
 * room's wood. It does nothing while ColorfulUIData has no instance or when the two woods are
 * equal.
 */
#include "game/ui/theme/RoomWood.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/ButtonFace.h"
#include "engine/ui/Panel.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/ui/theme/ColorfulUIData.h"

#include <algorithm>
#include <array>

namespace {

// In the colours of the default room's wood, lighter or darker.
constexpr std::array<std::string_view, 8> wooden = {"plate",  "plateOnTurn", "ownPlate",    "counter",
                                                    "banner", "window",      "roundButton", "quietButton"};

// What is painted in the default room's wood gets this one.
void Dress(PanelStyle& style, const Color& wood, const Color& defaultWood) {
    if (std::ranges::find(wooden, style.name) == wooden.end()) return;
    // Scales each channel by itself: a red of 0.4, with a wood of 0.3 over a default of 0.6,
    // becomes 0.2. Alpha stays.
    const auto inWood = [&](const Color& color) {
        return Color(color.r * wood.r / defaultWood.r, color.g * wood.g / defaultWood.g,
                     color.b * wood.b / defaultWood.b, color.a);
    };
    // Read from the named style, not from the panel's present colours, so dressing twice does not
    // tint twice.
    const PanelStyle& named = PanelStyle::Named(style.name);
    style.top = inWood(named.top);
    style.bottom = inWood(named.bottom);
    style.edgeColor = inWood(named.edgeColor);
}

}

void RoomWood::Dress(const SceneObject& object) {
    if (!ColorfulUIData::I) return;
    const Color& wood = ColorfulUIData::I->MainColor;
    const Color& defaultWood = RoomThemes::Of(RoomThemes::defaultRoom).wood;
    if (wood == defaultWood) return;
    // The leading :: reaches the free function above; a plain Dress would find this member
    // instead.
    for (const Ref<Panel>& panel : object.GetAllDown<Panel>(true)) ::Dress(panel->style, wood, defaultWood);
    for (const Ref<ButtonFace>& face : object.GetAllDown<ButtonFace>(true))
        ::Dress(face->style, wood, defaultWood);
}
