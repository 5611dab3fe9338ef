#pragma once

// Whichever way the player leaves a tournament, won, lost or in the middle of it: the server hears of it, and
// nothing of it is left for the next one.
void LeaveTournament();
