#pragma once
#include "engine/scene/Box.h"
#include "engine/scene/Component.h"
#include "engine/scene/Place.h"
#include "game/table/TableBoneDescription.h"
#include "game/table/TableTrain.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <vector>

class Camera;
class HaloScript;
class IDataService;
class ScoreParticlesFactory;
class ShadowFactory;
class SimpleBone;
class TableBone;
class Template;

// The line of play as it lies on the table. After each move it gives every tile its place, lets the arms of
// the line turn where the table ends, and shows which ends are open. While the player holds a tile it says
// where he means to lay it.
//
// How the line is fitted to the table is in TableFit.cpp, where a tile can go in TableTargets.cpp.
class TableScript : public Component {
public:
    // What can be seen of the table: the part of the screen that no notch covers.
    static Rect originSafeArea();

    std::vector<Ref<TableBone>> TableBones; // in the order in which they landed
    std::vector<Ref<HaloScript>> halos;     // where the player's tile can go
    Ref<TableBone> SpinnerTableBone;
    Ref<ShadowFactory> shadowFactory;
    Ref<ScoreParticlesFactory> scoreParticlesFactory;

    const TableTrain::Values& FreeNumbers() const { return freeNumbers; }
    void SetFreeNumbers(const TableTrain::Values& numbers);

    // After a move, or after all tiles of the server's description were laid.
    void RestructureBones(bool loadFromDescription);
    // Takes away all tiles, also those in hands and in the boneyard.
    void ResetTable(bool loadFromDescription);
    bool IsAvailableForMove() const;             // nothing moves any more
    Ref<TableBone> Find(const Bone& bone) const; // null if it does not lie there
    std::vector<Ref<TableBone>> GetFreeTableBones(bool forCalculation) const;

    // On which other one the match says that it hangs: that changes when the first double is laid.
    void TakeRecord(TableBone& tile) const;

    // --- Where a tile lies: next to the one that it hangs on, and round the corner at the table's end

    void FindPosition(TableBone& tile);
    void RotateByBorder(TableBone& tile);

    // --- Where a tile can go

    void RemoveHalos();
    void DestroyOtherHalos(const HaloScript& chosen);
    Ref<HaloScript> NearestHalo(const SimpleBone& tile) const;
    // On the screen.
    bool LiesOver(const SimpleBone& tile, const HaloScript& halo) const;
    // The one that a throw points at. The drag led there from its start within so many seconds, in pixels.
    Ref<HaloScript> ThrowTargetHalo(const SimpleBone& tile, glm::vec2 drag, float seconds,
                                    glm::vec2 start) const;
    // A tap is enough: there is no doubt where the tile goes.
    bool IsValidForSingleBoneTap(const Bone& bone) const;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Started() override { ResetTable(false); }
    void Paused(bool isPaused) override;

private:
    TableTrain& Line() const;
    void FitAndPlace(bool loadFromDescription);
    void PlaceAllTableBones();
    void PlaceNextToParent(TableBone& tile);
    float YawByRecord(const TableBone& tile) const;
    void PlaceFirst(TableBone& tile);
    void ShowSpinnerHalo();
    bool EndsRound() const;

    // --- Fitting the line to the table

    // How far the line can be seen.
    float GetCameraOnTableHeight(bool loadFromDescription) const;
    float GetTableByCameraMaxWidth(float depth) const;
    float CalculateVisibleTable(bool loadFromDescription);
    void InitTableLimits(bool loadFromDescription);
    void CalculateBonesLimits(bool loadFromDescription);
    void CalculateHeightOversize(bool loadFromDescription);
    void CalculateTableOffsets();
    void AddCorners(Box& box, glm::vec3 position, glm::quat rotation) const;
    Box GetTrainSizes() const;
    Box MiddleTile() const;
    Direction CalculateDirectionToMiddle(TableBoneDescription record) const;
    std::vector<TableBoneDescription> GetBranch(const TableBoneDescription& record) const;
    bool CheckCameraFOVNearBorderPosition() const;
    void MoveAllTrainCenterPosition();

    Ref<IDataService> dataService;
    Ref<Camera> mainSceneCamera;
    Ref<Template> spinnerHaloTemplate;
    float tableTopHalfSize = 40;

    TableTrain::Values freeNumbers;
    Ref<SceneObject> spinnerHalo;
    glm::vec3 boneSize{0};

    float wideDeviceCameraHeight = 15; // from which a table is seen that is built anew
    float tableMaxByCameraHeight = 0;
    float tableCurrentLimitX = 0;    // half of what can be seen across
    float tableCurrentLimitLeft = 0; // how far the left arm runs before it turns
    float tableCurrentLimitRight = 0;
};
