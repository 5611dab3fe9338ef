#pragma once
#include "engine/scene/Fields.h"

#include <string>

// How the offers describe a product, so that they can be worded anew without a new version of the game.
struct RemoteStoreProduct {
    std::string productId;
    std::string title; // this and the next two: a text, or its key
    std::string subTitle;
    std::string label;
    std::string privacy;
    std::string category;
    int priceDivider = 0;
    bool isBest = false;
    bool isDiscount = false;

    bool operator==(const RemoteStoreProduct&) const = default;
    std::string ToString() const;

    void Fields(FieldList& f);
};
