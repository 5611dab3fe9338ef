#pragma once
#include "engine/scene/Component.h"

class RoomData;

// The rooms to choose from: those for two players, or those for four.
class RoomBigBlocksGrid : public Component {
public:
    void SetSelectedRoom(const RoomData& data);
    int PlayerCount() const { return playerCount; }

private:
    int playerCount = 2;
};
