#pragma once
#include "engine/scene/Callback.h"

// A player lacks the chips for something with this price. He is shown where more come from. Then the first
// action comes, or the other if he has bought some; at once if he cannot be shown it now.
void OfferChips(int price, const Callback<>& close = {}, const Callback<>& afterBuy = {});

// The same for a room that he has chosen, and for another match in one. Who has bought chips in the last days
// knows the way, and is led to where they are sold. In the menu that is the store, and neither action comes.
void OfferChipsForRoom(int wager, const Callback<>& close = {}, const Callback<>& afterBuy = {});
void OfferChipsForNextMatch(int wager, const Callback<>& close, const Callback<>& afterBuy);
