#pragma once
#include "engine/scene/Component.h"

// Tells for a moment that something waits on the clipboard: desktops have no apps to share it with.
class CopiedNote : public Component {
public:
    // In place of the last one.
    static void Open();

protected:
    void Enabled() override { Start(Leave()); }

private:
    Routine Leave();
};
