/*
 * Registers the scratch card components by name; a new one in this group needs a line here before
 * templates can name it.
 */
#include "game/minigames/cards/CardsClasses.h"

#include "engine/scene/Classes.h"
#include "game/minigames/cards/ScratcherMatchResultView.h"
#include "game/minigames/cards/ScratcherMinigameView.h"

void AddCardsClasses() {
    Classes::Add<ScratcherGame>("ScratcherGame");
    Classes::Add<ScratcherItem>("ScratcherItem");
    Classes::Add<ScratcherMatchResultView>("ScratcherMatchResultView");
    Classes::Add<ScratcherMinigameView>("ScratcherMinigameView");
}
