#pragma once
#include "engine/scene/Actions.h"
#include "engine/scene/Event.h"
#include "engine/ui/PassedDrag.h"

#include <glm/vec2.hpp>

// Shows a part of a content that is larger than itself: lists, rows of cards, long texts. It follows the
// finger, runs on with the speed it was let go with, and gives way softly at the ends. Positions and speeds
// may be set at any time, also while it runs and while rows come and go.
class ScrollArea : public Component,
                   public IDragBegin,
                   public IDrag,
                   public IDragEnd,
                   public IDragCatch,
                   public IPointerWheel {
public:
    Ref<SceneObject> content; // a child of this object
    bool isHorizontal = false;
    bool isVertical = true;
    bool runsOn = true; // after the finger has left
    bool snaps = false; // comes to rest with a child of the content in its middle
    Actions changed;
    Event<glm::vec2> OnChanged; // with the position, once a frame
    Event<> OnDragBegin;
    Event<> OnDragEnd;

    // From 0 0 at the left and lower end of the content to 1 1 at the right and upper end. Beyond the ends it
    // is less or more.
    glm::vec2 Position() const;
    void SetPosition(glm::vec2 position);

    // In units a second, as the content moves.
    glm::vec2 Speed() const { return speed; }
    void SetSpeed(glm::vec2 newSpeed);
    bool IsDragged() const { return isDragged; }

    // Brings a child of the content into the middle, as far as the ends allow.
    void ScrollTo(Ref<SceneObject> child);

    void DragBegin(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;
    void DragEnd(const PointerEvent& event) override;
    bool CatchesDrag(const PointerEvent& event) override;
    void PointerWheel(const PointerEvent& event) override;

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void LateFrame() override;
    void Disabled() override;

private:
    // How the content lies in the area, in one direction.
    struct Room {
        float hidden; // how much longer the content is
        float start;  // from the area's lower or left edge to the content's
        float least;  // between these it rests
        float most;

        float Outside(float at) const; // how far such a start is beyond them
    };

    bool Scrolls(int axis) const { return axis == 0 ? isHorizontal : isVertical; }
    Room RoomOn(int axis) const;
    void MeasureSpeed();
    void Run(int axis, float seconds);
    void MoveContent(int axis, float distance);
    float MiddleOf(const SceneObject& child, int axis) const;
    Ref<SceneObject> ChildAfterRun() const;
    void TellChange();

    glm::vec2 speed{0};
    glm::vec2 fingerPoint{0}; // in this object, at the last event
    glm::vec2 dragged{0};     // since the last frame
    glm::vec2 toldOffset{0};
    Ref<SceneObject> goal; // the child that is on its way to the middle
    PassedDrag passedDrag;
    bool isDragged = false;
};
