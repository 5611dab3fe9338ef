#pragma once
#include "engine/scene/Component.h"

struct RoomTheme;

// The table of a match: it reaches beyond what any camera sees, and has the cloth of the room.
class EndlessTable : public Component {
public:
    const RoomTheme* roomData = nullptr; // none: it keeps the cloth that it has

    void SetMaterial();

protected:
    void Created() override;

private:
    void ScaleTable();
};
