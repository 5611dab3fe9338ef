#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/IWindowAnimation.h"

// How dialogs go: the whole window fades while its panel shrinks a little. It sits beside the window.
class PopOut : public Component, public IWindowAnimation {
public:
    Ref<SceneObject> panel;

    AsyncResult<> Play() override;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
};
