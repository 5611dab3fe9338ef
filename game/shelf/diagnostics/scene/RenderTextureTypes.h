#pragma once
#include "engine/scene/Component.h"

// Writes once which pictures this phone can draw into: to the log, and to a file for whoever has the phone.
class RenderTextureTypes : public Component {
protected:
    void Started() override;
};
