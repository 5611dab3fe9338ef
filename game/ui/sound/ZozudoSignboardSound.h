#pragma once
#include "engine/scene/Component.h"

// At the first start after the game was installed, wind comes up and swings the sign in the menu.
class ZozudoSignboardSound : public Component {
protected:
    void Started() override;
    void Disabled() override { playSound = false; }

private:
    Routine WaitForFirstMenu();
    Routine SwingShot();
    void StopSwingShot();

    bool playSound = false;
    Handle swing;
};
