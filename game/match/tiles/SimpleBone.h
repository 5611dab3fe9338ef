#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "game/table/Bone.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

class HaloScript;
class HitBox;
class IDataService;
class MeshView;
class PlayerBehavior;

// A tile that can be seen and touched: in a hand, on its way, on the table or in the boneyard. The player
// taps one to see where it fits, drags or throws it there, and swipes along his hand to scroll it.
//
// What fingers do to it is in BoneTouch.cpp, how it flies in BoneFlights.cpp.
class SimpleBone : public Component,
                   public IPointerDown,
                   public IPointerUp,
                   public IPointerClick,
                   public IDragBegin,
                   public IDrag {
public:
    enum class BoneState : int { None, Dragging, InHand, OnTable, OnBoneyard, Flying };

    Bone bone;
    bool isAcceptable = false;             // it fits an open end
    glm::vec3 calculatedTargetPosition{0}; // where the match sends it, between table and hand

    Event<> OnStateSet; // also when it is set to what it was

    BoneState State() const { return state; }
    void SetState(BoneState newState);
    bool IsInHand() const { return state == BoneState::InHand; }
    bool IsOnTable() const { return state == BoneState::OnTable; }
    bool IsOnBoneyard() const { return state == BoneState::OnBoneyard; }
    bool IsDragging() const { return state == BoneState::Dragging; }
    bool IsFlying() const { return state == BoneState::Flying; }

    // How fast it flies: this part of the match's own pace.
    void SetAcceleration(float newAcceleration) { acceleration = newAcceleration; }

    // --- Whether it can be played, and what that looks like

    void BlockBone();
    void UnblockBone();
    void BlockBoneInHand();
    void UnblockBoneInHand();
    void BlockMaterial(); // grey
    void UnblockMaterial();
    void SetFullMaterial(); // not faded as at the ends of the hand
    void EnableCollisions() { SetTouchable(true); }
    void DisableCollisions() { SetTouchable(false); }
    bool CheckAcceptable();
    bool CanBeLaid() const; // by the player, now

    // --- Its ways

    void StandInHand(); // turned as the others there, the higher half on top
    void ShowWhereItFits();
    void LetGo(); // whatever fingers do

    // A bot or another player takes it.
    const Bone& PickByAI();
    // To a place that a bot or the server has chosen.
    void PlaceOnTable(Ref<SceneObject> target);
    // To the one that the player has chosen.
    void FlyToNearestHalo(HaloScript& halo);
    void StartReturnToHand();
    // The player has tapped it, and then perhaps this place.
    void LayAt(HaloScript& target);
    void Land(); // at once, as the next tile hangs on it
    void MoveToRestructure(glm::vec3 position, glm::quat rotation);
    void MoveToLocally(glm::vec3 localPosition);
    void FlyToCalculatedPosition();
    void FlyFromCalculatedPosition() { FlyToCalculatedPosition(); }
    void JumpFromTheBoneyard(); // drawn by the player
    void FlyToMover();          // from there to whoever is to move
    // To a seat, or to the one that is to move. Whoever calls it runs it.
    Routine FlyFromBoneyard(int playerIndex = -1);

    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;
    void PointerClick(const PointerEvent& event) override;
    void DragBegin(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;

protected:
    void Created() override;
    void LateFrame() override;

private:
    void SetTouchable(bool isTouchable);
    void ShowInHandWhetherItFits();
    void SetShadow(bool isShown);
    void JoinTable();

    // --- Fingers

    void DetachBone();
    void CheckMouseDoubleClick();
    void PlayByTap();
    void Lift();
    void Lower();
    void ShowOnlyNearestHalo();
    void ForgetHalos();
    void FollowFinger(glm::vec2 finger);
    void RepositionHandBones();
    bool IsOutOfHand() const;
    bool IsChangingDirection(glm::vec2 change) const;
    bool IsRefused() const;
    void ResetStartPoint();
    bool IsFlicked() const;
    Ref<HaloScript> CanMoveToNearestPosition();

    // --- Flights

    void Fly(Routine newFlight);
    float Pace() const;
    void FaceShorterWay();
    void FinishMovement();
    void PrepareForFlight();
    Routine FlyToTable();
    Routine MoveBone();
    Routine MoveBoneLocally(glm::vec3 localPosition);
    Routine Restructuring();
    Routine ReturnToHand();
    Routine SpinMe();
    Routine FlyToPlayer();
    Routine FlyToOpponent(Ref<PlayerBehavior> player, glm::vec3 startOffset);
    void ArriveInHand(PlayerBehavior& player);

    Ref<IDataService> dataService;
    Ref<MeshView> view;
    Ref<HitBox> box;
    Ref<SceneObject> rackShadow;
    Ref<SceneObject> chosenFrame;
    Ref<HaloScript> haloBelow; // over which it is dragged

    BoneState state = BoneState::None;
    float acceleration = 1;
    glm::vec3 targetPosition{0};
    glm::quat targetRotation{1, 0, 0, 0};
    Handle flight;
    Handle localMove;

    bool isPointerGlued = false; // a finger rests on it
    bool isSpinning = false;
    bool isLifted = false;
    bool haloShown = false;
    bool dontDrag = false; // the finger scrolls the hand
    bool startDragging = false;
    int mouseClicks = 0;
    glm::vec2 initPress{0}; // where a throw would have begun, and when
    glm::vec2 finger{0};
    double dragStartTime = 0;
    double lastMoveTime = 0;
    glm::vec2 lastChange{0};
};
