#pragma once
#include "engine/scene/Component.h"
#include "game/table/TableBoneDescription.h"

#include <glm/vec3.hpp>

class SimpleBone;

// A tile, or a place for one, in the line of play. It knows on which other tile it hangs, and goes where the
// table wants it.
class TableBone : public Component {
public:
    glm::vec3 NewPosition{0};
    glm::vec3 NewRotation{0}; // in degrees; only the turn about the upright axis is ever set
    bool IsRotated = false;   // it stays where it is
    bool wasRestructured = false;

    const TableBoneDescription& Description() const { return tableBoneDescription; }
    void SetDescription(const TableBoneDescription& description);
    // The tile that it hangs on; none for the first one.
    Ref<TableBone> HeadBone();
    void SetHeadBone();
    Ref<SimpleBone> Tile() const;

    // Until it has arrived where the table wants it.
    bool IsRotating() const { return isRotating; }
    void SetRotating(bool isNow) { isRotating = isNow; }
    void MoveAndRotate();

    // The line turns here. On a side arm it then goes on from the long side of the tile before.
    void RotateNewDirection(int degrees);
    void RotateNewDirection(int degrees, Direction direction);

    // Jumps because a neighbour has landed, and so do the tiles behind it, each half as high.
    void Stress(float strength, const TableBoneDescription& child, bool shouldSlam);
    bool IsJumping() const { return static_cast<bool>(jumping); }

private:
    void Turn(int degrees, float back, float forward);
    Routine Jump(float strength, Direction childSide, bool shouldSlam);

    TableBoneDescription tableBoneDescription;
    Ref<TableBone> headBone;
    bool isRotating = false;
    Handle jumping;
};
