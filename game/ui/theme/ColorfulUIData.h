#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/ui/theme/ThemeColors.h"

#include <string_view>

// The colours of the room that a player is in or looks at; at first those of the default room.
class ColorfulUIData : public Component, public ThemeColors {
public:
    static inline Ref<ColorfulUIData> I;

    // The menu's own, while it shows no room.
    static constexpr Color DefaultRoomMainColor = Color::Hex(0x70D662);
    static constexpr Color DefaultRoomTransparentColor = Color::Hex(0x44B635, 0xAA / 255.0f);
    static constexpr Color DefaultRoomButtonMainColor = Color::Hex(0xE6B308);
    static constexpr Color DefaultRoomBackIconColor = Color::Hex(0xFFFFFF);
    static constexpr Color DefaultRoomBackIconColorGreen = Color::Hex(0x5ACD4A);

    Event<> ApplyRoomMenuColors;
    Event<> BackToDefaultColors;

    void SetRoomColors(std::string_view roomName); // for a match there
    void SetMenuColors(std::string_view roomName); // for a look at it in the menu
    void BackToDefault() { BackToDefaultColors.Raise(); }

protected:
    void Created() override;
};
