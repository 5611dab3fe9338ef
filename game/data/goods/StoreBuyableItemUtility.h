#pragma once
#include "game/data/goods/StoreBuyableItem.h"

#include <string_view>

// How the server spells what can be bought and given.
class StoreBuyableItemUtility {
public:
    static std::string_view ToString(StoreBuyableItem item);
    static StoreBuyableItem FromString(std::string_view item);
};
