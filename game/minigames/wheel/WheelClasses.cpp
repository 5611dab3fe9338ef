/*
 * Registers the wheel's components and settings under their names, so that templates can refer to
 * them by text. AddWheelClasses holds the whole list and keeps no state of its own; it has to run
 * before a template that uses one of these names is read.
 */
#include "game/minigames/wheel/WheelClasses.h"

#include "engine/scene/Classes.h"
#include "game/minigames/wheel/AfterSpinwheel.h"
#include "game/minigames/wheel/ArrowSpinner.h"
#include "game/minigames/wheel/ArrowSpinnerSettings.h"
#include "game/minigames/wheel/SpinWheelButton.h"
#include "game/minigames/wheel/SpinWheelButtonAnimation.h"
#include "game/minigames/wheel/SpinWheelButtonDefaultView.h"
#include "game/minigames/wheel/SpinWheelSettings.h"
#include "game/minigames/wheel/SpinwheelFullscreenWindowBehavior.h"
#include "game/minigames/wheel/SpinwheelRoll.h"
#include "game/minigames/wheel/SpinwheelTutorialBlock.h"
#include "game/minigames/wheel/SpinwheelWheel.h"
#include "game/minigames/wheel/SpinwheelWheelElement.h"
#include "game/minigames/wheel/SpinwheelWindow.h"
#include "game/minigames/wheel/WheelSoundController.h"

// Each string repeats the name of its type. A new wheel class that templates should name needs a
// line here as well as its include above.
void AddWheelClasses() {
    Classes::Add<AfterSpinwheel>("AfterSpinwheel");
    Classes::Add<ArrowSpinner>("ArrowSpinner");
    Classes::Add<ArrowSpinnerSettings>("ArrowSpinnerSettings");
    Classes::Add<SpinWheelSettings>("SpinWheelSettings");
    Classes::Add<SpinWheelButton>("SpinWheelButton");
    Classes::Add<SpinWheelButtonAnimation>("SpinWheelButtonAnimation");
    Classes::Add<SpinWheelButtonDefaultView>("SpinWheelButtonDefaultView");
    Classes::Add<SpinwheelFullscreenWindowBehavior>("SpinwheelFullscreenWindowBehavior");
    Classes::Add<SpinwheelRoll>("SpinwheelRoll");
    Classes::Add<SpinwheelTutorialBlock>("SpinwheelTutorialBlock");
    Classes::Add<SpinwheelWheel>("SpinwheelWheel");
    Classes::Add<SpinwheelWheelElement>("SpinwheelWheelElement");
    Classes::Add<SpinwheelWindow>("SpinwheelWindow");
    Classes::Add<WheelSoundController>("WheelSoundController");
    // Its header comes in through WheelSoundController.h, which holds a reference to these
    // settings.
    Classes::Add<WheelSoundControllerSettings>("WheelSoundControllerSettings");
}
