#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

class LevelCameraMovement;

// Two taps on the bare table lift the player's eye, and two more lower it again.
class CameraZoom : public Component, public IPointerClick {
public:
    void PointerClick(const PointerEvent& event) override;

    void Fields(FieldList& f) override;

private:
    Routine ZoomCamera(float direction);

    Ref<LevelCameraMovement> levelCameraMovement;
    float zoomMultiplierLandscape = 8;
    double lastTap = -1;
    bool cameraUp = false;
    Handle zooming;
};
