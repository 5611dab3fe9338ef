#pragma once

// What each way into the main menu ends with.

// Tells the player what he has reached since he was there last: a level, a ring, experience.
void ShowMenuNotices();
// The server does not know of them yet.
void ReportChipsLostToBots();
