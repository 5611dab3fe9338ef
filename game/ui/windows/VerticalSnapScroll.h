#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Tween.h"

#include <vector>

// Turns the pages of a strip: each drag of the area beside it leads on to the next one, or back. One that
// moved nothing goes the way of the last.
class VerticalSnapScroll : public Component {
public:
    Event<int> OnPageChanged; // counted from 0

    int CurrentPage() const { return currentObjectId; }
    int LastPage() const { return static_cast<int>(scrollObjects.size()) - 1; }

    void OnBeginDragHandler() { readTheScroll = true; }
    void OnValueChanged(glm::vec2 position);
    void OnEndDragHandler();

    void ScrollLeft() { ScrollTo(currentObjectId - 1); }
    void ScrollRight() { ScrollTo(currentObjectId + 1); }
    void ScrollTo(int index);

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Started() override;

private:
    void Place(float x);

    bool inverseScroll = false;
    Ref<SceneObject> container;
    std::vector<Ref<SceneObject>> scrollObjects;
    float step = 0; // the width of each
    bool readTheScroll = false;
    Tween scrolling;
    glm::vec2 previousVector{0};
    float deltaX = 0;
    int currentObjectId = 0;
};
