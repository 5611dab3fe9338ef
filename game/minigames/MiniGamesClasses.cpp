/*
 * Registers the components of the free chips under the names that templates use, then calls the
 * functions that do the same for each group of small games.
 */
#include "game/minigames/MiniGamesClasses.h"

#include "engine/scene/Classes.h"
#include "game/minigames/cards/CardsClasses.h"
#include "game/minigames/chips/BigChipsAnimation.h"
#include "game/minigames/chips/CollectFreeChipsButton.h"
#include "game/minigames/chips/CollectRewardedChipsButton.h"
#include "game/minigames/chips/FreeChipsButton.h"
#include "game/minigames/chips/FreeChipsButtonAnimation.h"
#include "game/minigames/chips/FreeChipsController.h"
#include "game/minigames/chips/FreeChipsFullscreenWindowBehavior.h"
#include "game/minigames/chips/FreeRewardTextTimer.h"
#include "game/minigames/hilo/HiLoClasses.h"
#include "game/minigames/scratch/ScratchClasses.h"
#include "game/minigames/side/SideGamesClasses.h"
#include "game/minigames/wheel/WheelClasses.h"

void AddMiniGamesClasses() {
    // The string is what a template refers to, and it is separate from the C++ name. Whoever
    // renames a class has to keep the string or change the templates with it.
    Classes::Add<BigChipsAnimation>("BigChipsAnimation");
    Classes::Add<CollectFreeChipsButton>("CollectFreeChipsButton");
    Classes::Add<CollectRewardedChipsButton>("CollectRewardedChipsButton");
    Classes::Add<FreeChipsButton>("FreeChipsButton");
    Classes::Add<FreeChipsButtonAnimation>("FreeChipsButtonAnimation");
    Classes::Add<FreeChipsController>("FreeChipsController");
    Classes::Add<FreeChipsFullscreenWindowBehavior>("FreeChipsFullscreenWindowBehavior");
    Classes::Add<FreeRewardTextTimer>("FreeRewardTextTimer");

    // Each group keeps its own list, so a new component of such a game belongs there and not here.
    AddCardsClasses();
    AddHiLoClasses();
    AddScratchClasses();
    AddSideGamesClasses();
    AddWheelClasses();
}
