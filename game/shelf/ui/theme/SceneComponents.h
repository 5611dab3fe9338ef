#pragma once
#include "engine/draw/Camera.h"
#include "engine/draw/MeshView.h"
#include "game/ui/theme/CheckInternetConnectionButton.h"

// --- Small settings of a scene's objects

// Draws all shapes in its object in this order, and with them whatever else has their materials.
class SortingOrder : public Component {
public:
    int sortingOrder = 0;

    void Fields(FieldList& f) override { f("sortingOrder", sortingOrder); }

protected:
    void Created() override {
        for (const Ref<MeshView>& view : Object().GetAllDown<MeshView>(true)) {
            if (view->material) view->material->SetOrder(sortingOrder);
        }
    }
};

// Gives the camera beside it a shape of its own, whatever the screen's.
class KeepAspect : public Component {
public:
    float aspectRatio = 0;

    void Fields(FieldList& f) override { f("aspectRatio", aspectRatio); }

protected:
    void Created() override { Object().Get<Camera>()->aspect = aspectRatio; }
};

// Lets the camera beside it draw into a picture.
class RenderCameraTexture : public Component {
public:
    Ref<Picture> rt;

    void Fields(FieldList& f) override { f("rt", rt); }

protected:
    void Created() override {
        if (rt) Object().Get<Camera>()->target = rt;
    }
};

// Begins with the button beside it switched off, until the connection comes back.
class TurnMeDown : public Component {
protected:
    void Started() override { Object().Get<CheckInternetConnectionButton>()->SetButtonOff(); }
};

// Stays where something else is.
class DotsAnimation : public Component {
public:
    Ref<SceneObject> followRectTransform;

    void Fields(FieldList& f) override { f("followRectTransform", followRectTransform); }

protected:
    void LateFrame() override { Object().SetWorldPosition(followRectTransform->WorldPosition()); }
};
