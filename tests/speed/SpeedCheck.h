#pragma once

// What players may expect of the game's speed on this device, each figure with its target. So that other
// programs which run beside it do not count, only the main thread's own processor time is measured.
class SpeedCheck {
public:
    // False if a target is missed.
    static bool Run();
};
