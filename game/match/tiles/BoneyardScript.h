#pragma once
#include "engine/scene/Component.h"
#include "game/table/Bone.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <span>
#include <vector>

class IDataService;
class LevelCameraMovement;
class MeshView;
class SimpleBone;

// The boneyard: a heap of covered tiles beside the table. It comes before the player who has to draw, and
// goes when he has a tile that fits.
class BoneyardScript : public Component {
public:
    // Lays the tiles out, anyhow but close together.
    void GenerateBoneyardBones(std::span<const Bone> freeBones);
    void DestroyBoneyardBones();

    bool IsOnTable() const { return isOnTable; }
    void MoveToTable();
    void MoveToTableImmediately();
    void MoveFromTable();
    void MoveFromTableImmediately();

    // --- Drawing. The tiles can be touched only while the player has to draw and none is on its way to him.

    void SetPlayerDraws(bool isNow);
    bool CanDraw() const;
    void BlockBones();
    void UnblockBones();
    void UpdateBonesNumber();

    // What is seen where a drawn tile lay, as long as it flies.
    SceneObject& LeaveMark(const SceneObject& tile);
    void TakeMark(SceneObject& mark);
    void TakeAllMarks();

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void PlaceAnyhow(SimpleBone& tile, glm::vec2 cell);
    void GetBoneyardBonesTight();
    SceneObject& PlaceOnTable() const;
    void Move(bool toTable);
    Routine MoveTo(bool toTable);

    Ref<IDataService> dataService;
    Ref<SceneObject> boneyardOnTablePosition;
    Ref<SceneObject> placeBelowPhrase; // in the first match
    Ref<LevelCameraMovement> levelCamera;
    glm::vec2 halfSize{4};       // within which the tiles lie
    Ref<SceneObject> invitation; // to draw

    std::vector<Ref<SceneObject>> halos;
    glm::vec3 startPosition{0};
    glm::quat startRotation{1, 0, 0, 0};
    bool isOnTable = false;
    bool playerDraws = false;
    Handle moving;
};
