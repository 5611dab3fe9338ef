/*
 * Registers components of this folder under the names that templates use, so a string changed here
 * no longer matches the templates that have it. TutorialRewardDialog is left out: it serves as the
 * base of two of these dialogs.
 */
#include "game/tutorial/TutorialClasses.h"

#include "engine/scene/Classes.h"
#include "game/tutorial/GameplayTutorialDialog.h"
#include "game/tutorial/PicturedTile.h"
#include "game/tutorial/QuestionButton.h"
#include "game/tutorial/TutorialDialogs.h"
#include "game/tutorial/TutorialMenuView.h"

void AddTutorialClasses() {
    Classes::Add<GameplayTutorialDialog>("GameplayTutorialDialog");
    Classes::Add<PicturedTile>("PicturedTile");
    Classes::Add<QuestionButton>("QuestionButton");
    Classes::Add<TutorialDialog_End>("TutorialDialog_End");
    Classes::Add<TutorialDialog_Start>("TutorialDialog_Start");
    Classes::Add<TutorialDialogSkippedAfterFirstEnter>("TutorialDialogSkippedAfterFirstEnter");
    Classes::Add<TutorialMenuView>("TutorialMenuView");
}
