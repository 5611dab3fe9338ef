#pragma once
#include "engine/scene/Callback.h"

// A player lacks the chips for something with this price. He is shown where more come from. Then the first
// action comes, or the other if he has bought some; at once if he cannot be shown it now.
void OfferChips(int price, const Callback<>& close = {}, const Callback<>& afterBuy = {});
