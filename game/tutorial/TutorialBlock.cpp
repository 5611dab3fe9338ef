/*
 * Marks the game's tutorial as completed in the player's data and itself as shown.
 */
#include "game/tutorial/TutorialBlock.h"

#include "game/data/IDataService.h"
#include "game/data/player/TutorialData.h"
#include "game/services/Services.h"

void TutorialBlock::ShowTutorial() {
    Services::Get<IDataService>()->Tutorial().Tutorial.Set(tutorialFor, true);
    isShown = true;
}
