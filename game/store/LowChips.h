#pragma once

// Tells a player that he lacks the chips for a match with this wager.
void TellOfWager(int wager);
