#pragma once
#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"

// Starts the game anew when the player comes back after a long time away.
class AppRestarter : public Component {
public:
    void Fields(FieldList& f) override { f("restartDelay", restartDelay); }

protected:
    void Created() override;
    void FocusChanged(bool hasFocus) override;

private:
    // By the calendar: the game's own clocks stand still while it is in the background.
    Clock::Utc inactiveTime;
    float restartDelay = 1800; // seconds
};
