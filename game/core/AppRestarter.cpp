/*
 * Notes the time when focus is lost, and relaunches the game if it returns more than restartDelay
 * seconds later.
 */
#include "game/core/AppRestarter.h"

#include "engine/services/IPhone.h"
#include "game/services/Services.h"

void AppRestarter::Created() {
    // Gives the first gain of focus a time to compare with, even if none was lost before.
    inactiveTime = Clock::UtcNow();
}

void AppRestarter::FocusChanged(bool hasFocus) {
    const Clock::Utc now = Clock::UtcNow();
    if (!hasFocus) {
        inactiveTime = now;
    } else if (now - inactiveTime > std::chrono::duration<float>(restartDelay)) {
        Services::Get<IPhone>()->Relaunch();
    }
}
