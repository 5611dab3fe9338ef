#pragma once
#include <string>

class BigBlockBehavior;

// The room that a card of a row stands for is seen behind the row from now on. With the first card or the
// last one in the middle, half of the screen has no cards, but the room's emblem. False if the player has
// turned back: a row that is leaving still hears of new rooms, and of a finger that was on it.
bool ShowRoomBehind(const BigBlockBehavior& card, const std::string& room);
