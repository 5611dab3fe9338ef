#pragma once
#include "engine/scene/Component.h"

class RoomData;
struct RoomPromotionInfo;

// The rooms to choose from: those for two players, or those for four.
class RoomBigBlocksGrid : public Component {
public:
    // Shows those for as many players as this one.
    void SetSelectedRoom(const RoomData& data);
    void SetScrollToRoom(const RoomPromotionInfo& wanted);
};
