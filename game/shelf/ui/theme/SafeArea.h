#pragma once
#include "engine/scene/SceneObject.h"

// Lays something that fills its screen over the part of it that no notch covers.
class SafeArea : public Component {
public:
    Ref<SceneObject> safeAreaRect; // its own object if none is set

    void Fields(FieldList& f) override { f("safeAreaRect", safeAreaRect); }

protected:
    void Created() override;

private:
    void Fit();
};
