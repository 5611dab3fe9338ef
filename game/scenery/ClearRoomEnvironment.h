#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

// Leaves nothing of a room but its table, once the room is there.
class ClearRoomEnvironment : public Component {
public:
    Event<> OnCreateEndlessTable;

    void ClearEnvironment();

protected:
    void Created() override;
};
