/*
 * Lists the settings of the player's panel for the engine, each under a name; TriggerSettings
 * lists its own values and is nested whole in PlayerUiAnimationSettings, so a new setting needs a
 * line here beside its member.
 */
#include "game/match/hud/PlayerUiAnimationSettings.h"

void TriggerSettings::Fields(FieldList& f) {
    f("Policy", Policy);
    f("EnableTimerTickTime", EnableTimerTickTime);
    f("DisableTimerTickTime", DisableTimerTickTime);
}

void PlayerUiAnimationSettings::Fields(FieldList& f) {
    f("triggerSettings", triggerSettings);
    f("sendTutorialMessageTime", sendTutorialMessageTime);
    f("playerNameAnimTime", playerNameAnimTime);
    f("playerNameAnimStartWaitTime", playerNameAnimStartWaitTime);
    f("playerNameAnimEndWaitTime", playerNameAnimEndWaitTime);
    f("playerNameAnimOffset", playerNameAnimOffset);
    f("enableTimerTickTimeFastMode", enableTimerTickTimeFastMode);
    f("disableTimerTickTimeFastMode", disableTimerTickTimeFastMode);
}
