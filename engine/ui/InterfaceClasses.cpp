/*
 * Registers the component types of the interface with Classes, each under the name by which
 * templates call it. The types go in through two calls, Classes::Add and Classes::AddForPanels,
 * and the controls follow from a list of their own, so one call of AddInterfaceClasses covers them
 * all. It has to run before a template that uses one of these names is read.
 */
#include "engine/ui/InterfaceClasses.h"

#include "engine/scene/Classes.h"
#include "engine/ui/AspectFit.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ClipArea.h"
#include "engine/ui/Column.h"
#include "engine/ui/ControlClasses.h"
#include "engine/ui/FitContent.h"
#include "engine/ui/Grid.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutPart.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Particles.h"
#include "engine/ui/Row.h"
#include "engine/ui/SafeAreaFit.h"
#include "engine/ui/ScratchArea.h"
#include "engine/ui/ScratchCover.h"
#include "engine/ui/Styles.h"
#include "engine/ui/Text.h"
#include "engine/ui/WorldText.h"

void AddInterfaceClasses() {
    // The string is what templates spell: changing it breaks them, while renaming the C++ type
    // alone does not.
    Classes::Add<Styles>("Styles");
    Classes::Add<Canvas>("Canvas");
    Classes::Add<Particles>("Particles");
    Classes::Add<ScratchArea>("ScratchArea");
    Classes::Add<WorldText>("WorldText");
    Classes::AddForPanels<AspectFit>("AspectFit");
    Classes::AddForPanels<ClipArea>("ClipArea");
    Classes::AddForPanels<Column>("Column");
    Classes::AddForPanels<FitContent>("FitContent");
    Classes::AddForPanels<Grid>("Grid");
    Classes::AddForPanels<GroupOpacity>("GroupOpacity");
    Classes::AddForPanels<Image>("Image");
    Classes::AddForPanels<LayoutPart>("LayoutPart");
    Classes::AddForPanels<Panel>("Panel");
    Classes::AddForPanels<Row>("Row");
    Classes::AddForPanels<SafeAreaFit>("SafeAreaFit");
    Classes::AddForPanels<ScratchCover>("ScratchCover");
    Classes::AddForPanels<Text>("Text");
    AddControlClasses();
}
