#pragma once
#include "engine/scene/Event.h"

class SceneObject;

// What a block offers the row that it scrolls in.
class IScrollableElement {
public:
    virtual ~IScrollableElement() = default;

    Event<IScrollableElement*> OnCentering; // it has come near the middle

    virtual SceneObject& RectTransform() const = 0;
    virtual void StartedScrollingToCenter() = 0;
};
