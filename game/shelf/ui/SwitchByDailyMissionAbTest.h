#pragma once
#include "engine/scene/Component.h"

// Switches its object on or off by whether the player has daily missions.
class SwitchByDailyMissionAbTest : public Component {
public:
    void Fields(FieldList& f) override { f("activeIfDailyMissionsOn", activeIfDailyMissionsOn); }

protected:
    void Enabled() override;

private:
    void DoSwitch();

    bool activeIfDailyMissionsOn = false;
};
