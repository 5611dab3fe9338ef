#pragma once
#include "engine/scene/SceneObject.h"

class Image;

// A tab that leads to a page.
class TabBehavior : public Component {
public:
    bool IsChosen() const { return isChosen; }
    virtual void Press(); // clicks; those with pages of their own then change them
    virtual void Choose() = 0;
    virtual void Unchoose() = 0;

    void Fields(FieldList& f) override;

protected:
    Ref<SceneObject> tabPageContainer;
    Ref<Image> gradient;
    bool isChosen = false;
};
