#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <string_view>

struct RoomTheme;

// The colours of the room that a player is in or looks at.
class ColorfulUIData : public Component {
public:
    static inline Ref<ColorfulUIData> I;

    // --- At the table
    Color MainColor;
    Color MainDarkerColor;
    Color MainDarkestColor;
    Color SecondaryColor;
    Color TransparentMainColor;
    Color TransparentSecondaryColor;
    Color HaloGameUIColor;
    Color HaloGameUIAlarmColor;

    // --- In the menu
    Color RoomMainColor;
    Color RoomTransparentColor;
    Color RoomButtonMainColor;
    Color RoomBackIconColor;
    Color RoomPrizeBackColor;

    Event<> ApplyRoomMenuColors;

    void SetRoomColors(std::string_view roomName);
    void SetMenuColors(std::string_view roomName);

protected:
    void Created() override;

private:
    void TakeMenuColors(const RoomTheme& room);
};
