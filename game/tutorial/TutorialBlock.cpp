#include "game/tutorial/TutorialBlock.h"

#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/TutorialData.h"

void TutorialBlock::ShowTutorial() {
    Services::Get<IDataService>()->Tutorial().Tutorial.Set(tutorialFor, true);
    isShown = true;
}
