/*
 * Registers the control classes under the names that templates use. Each name is the same as its
 * class, and changing one breaks the templates that hold it. A new control needs a line here
 * before templates can name it through this function.
 */
#include "engine/ui/ControlClasses.h"

#include "engine/scene/Classes.h"
#include "engine/ui/Button.h"
#include "engine/ui/ButtonFace.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/PopIn.h"
#include "engine/ui/PopOut.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/ScrollBar.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Switch.h"
#include "engine/ui/TabPlate.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"
#include "engine/ui/ToggleLook.h"
#include "engine/ui/Window.h"

void AddControlClasses() {
    Classes::Add<DropDown>("DropDown");
    Classes::Add<PopIn>("PopIn");
    Classes::Add<PopOut>("PopOut");
    Classes::Add<ScrollBar>("ScrollBar");
    Classes::Add<Slider>("Slider");
    Classes::Add<Switch>("Switch");
    Classes::Add<TabPlate>("TabPlate");
    Classes::Add<TextField>("TextField");
    Classes::Add<Toggle>("Toggle");
    Classes::Add<ToggleGroup>("ToggleGroup");
    Classes::Add<ToggleLook>("ToggleLook");
    Classes::Add<Window>("Window");
    // Registered through the call for panels: ButtonFace, for one, looks up the Panel on its own
    // object and writes its style.
    Classes::AddForPanels<Button>("Button");
    Classes::AddForPanels<ButtonFace>("ButtonFace");
    Classes::AddForPanels<ProgressBar>("ProgressBar");
    Classes::AddForPanels<ScrollArea>("ScrollArea");
}
