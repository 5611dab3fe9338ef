#pragma once
#include "game/data/rooms/RoomThemes.h"
#include "game/ui/theme/ColorfulUI.h"

// Gives parts of a dialog the colours of the room that it tells of, such as the one a friend invites to. Here
// nothing keeps its own opacity.
class DialogColorfulUI : public ColorfulUI {
public:
    // A theme without a name stands for the room that the player is in.
    void SetData(const RoomTheme& data);

protected:
    void Created() override { SetData(localData); }

private:
    RoomTheme localData;
};
