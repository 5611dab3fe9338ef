#pragma once
#include "engine/scene/Component.h"

// Ends what an earlier run of the game left to do in the background.
class StartupJobsCleaner : public Component {
protected:
    void Created() override;
};
