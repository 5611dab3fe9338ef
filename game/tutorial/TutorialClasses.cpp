#include "game/tutorial/TutorialClasses.h"

#include "engine/scene/Classes.h"
#include "game/tutorial/TutorialDialogs.h"

void AddTutorialClasses() {
    Classes::Add<GameplayTutorialDialog>("GameplayTutorialDialog");
    Classes::Add<TutorialDialog_End>("TutorialDialog_End");
    Classes::Add<TutorialDialog_Start>("TutorialDialog_Start");
    Classes::Add<TutorialDialogSkippedAfterFirstEnter>("TutorialDialogSkippedAfterFirstEnter");
}
