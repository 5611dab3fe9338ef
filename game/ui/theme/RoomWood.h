#pragma once
#include "engine/scene/Component.h"

// Gives the plates and quiet buttons in its object the wood of the room in which the match is played.
class RoomWood : public Component {
public:
    static void Dress(const SceneObject& object);

protected:
    void Created() override { Dress(Object()); }
};
