#pragma once
#include "engine/scene/Component.h"

// Has the text beside it tell how long the frames take, smoothed.
class FPSDisplay : public Component {
protected:
    void Frame() override;

private:
    float deltaTime = 0;
};
