#pragma once
#include "engine/scene/Component.h"

#include <glm/vec3.hpp>

class Camera;
class SimpleBone;

// The rack on which the player's tiles stand in a row. A tile that has left the row keeps its place there.
// What does not fit between the panels is scrolled, and fades at the ends.
class ScrollView3d : public Component {
public:
    Ref<SceneObject> PlaceHolder; // of the tile that has left the row
    Ref<SceneObject> contentHolder;

    void AddElement(SceneObject& tile);
    // In the order of the holder's children; faster when the hand is being sorted.
    void RearrangeLayout(bool isSort);
    void CreatePlaceholder(SimpleBone& tile);

    void Scroll(float deltaX);          // by a finger, in pixels
    void Scroll(SceneObject& intoView); // until it is seen
    void ScrollByClick(bool isRight);   // to that end

    void Clear();
    void Reset();

    void Fields(FieldList& f) override;

protected:
    void Started() override;
    void LateFrame() override;

private:
    void FollowScreen() { Start(FitToScreen()); }
    Routine FitToScreen();
    void CalculateFeather();
    void FadeAtEnds(SceneObject& tile) const;
    void PlaceArrow(SceneObject& arrow, float across) const;
    void SetColors() const;
    float ShiftOfRow(float width) const;
    float Across(glm::vec3 point) const;                        // from 0 at the left edge of the screen to 1
    bool IsSeen(const SceneObject& tile, float distance) const; // so far within the fades
    void ShowPlayable();
    Routine BringIntoView(Ref<SceneObject> tile);

    Ref<SceneObject> leftArrow;
    Ref<SceneObject> rightArrow;
    glm::vec3 featherBorder{0, 0.03f, 1}; // where tiles begin to fade, over which width, and where they end
    Handle bringing;
    bool canPlay = false; // the player has a tile that fits, and the turn
};
