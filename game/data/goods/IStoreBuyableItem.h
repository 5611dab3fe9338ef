#pragma once
#include "game/data/goods/StoreBuyableItem.h"

// So much of something: a line of a reward or of a pack.
class IStoreBuyableItem {
public:
    virtual ~IStoreBuyableItem() = default;

    virtual StoreBuyableItem Type() const = 0;
    virtual int Amount() const = 0;
};
