#pragma once
#include "engine/scene/Routine.h"
#include "game/data/WindowType.h"

// What all ways into the main menu have in common.

// Not before the menu shows, nor once the player is on his way to a match.
bool IsInMenu();
// Without an account the registration takes the place of the menu and all its windows.
bool IsSignedIn();
// Puts away what a match or a tournament has left. The server does not hear of it: only who wants to leave
// gives up his seat.
void LeaveLastScene();
// Once the menu is there again: no logo, and the server's present profile.
void EnterMenuAgain();
bool IsMenuCameraMoving();
// Opens a window of the menu once it can, unless the player has gone on to a match by then. The rooms are
// those for as many players as his last one.
Routine OpenMenuWindow(WindowType window);

// Once the menu shows. The rooms have music of their own, all else has the café's. The server hears of the
// chips that were lost to bots.
void SettleInMenu(WindowType window);

// Tells the player what he has reached since he was there last: a level, a ring, experience. Not if he is
// about to play again, or without the server.
void ShowMenuNotices();
