#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/IWindowAnimation.h"

// How dialogs come: the whole window fades in while its panel grows to its size. It sits beside the window.
class PopIn : public Component, public IWindowAnimation {
public:
    Ref<SceneObject> panel;

    AsyncResult<> Play() override;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
};
