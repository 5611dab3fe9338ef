#pragma once
#include "engine/scene/SceneObject.h"

// The base of all that sets places and sizes by a rule: rows and grids, what is as large as its content, what
// keeps clear of notches. It works whenever something has changed that it may depend on, parents first.
class Arranger : public Component {
public:
    // Everything in and around this object, at once: for who needs the places before the frame ends.
    static void ArrangeNow(const SceneObject& object);

protected:
    void Enabled() override;
    void Disabled() override;

    // Whether a field has changed since this was last asked. Sizes and the order of objects are watched for
    // it.
    virtual bool IsOutdated() = 0;
    virtual void Arrange() = 0;

    // Gives the object another size. One that is placed by its distance from a side keeps that distance.
    static void Resize(SceneObject& object, glm::vec2 size);

private:
    static void ArrangeOutdated();
    static void ArrangeAll();
    static void SortParentsFirst();

    int depth = 0;
};
