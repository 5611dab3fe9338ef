#pragma once
#include "engine/scene/SceneObject.h"

class Template;

// A view that is made while something else shows, so that there is less to do once it is seen. Until then it
// sleeps: none of its steps have run. If it is never shown, it ends with this.
class ViewAhead {
public:
    explicit ViewAhead(Template& view);
    ~ViewAhead();
    ViewAhead(const ViewAhead&) = delete;
    ViewAhead& operator=(const ViewAhead&) = delete;

    SceneObject& Show(SceneObject& parent);

private:
    Ref<SceneObject> bed;
    Ref<SceneObject> view;
};
