#pragma once
#include "engine/scene/Classes.h"
#include "game/data/config/RemoteStoreProduct.h"

#include <vector>

// Products that the game comes with, described as those of the remote configuration.
class RemoteStoreConfig : public DataAsset {
public:
    using DataAsset::DataAsset;

    std::vector<RemoteStoreProduct> Products;

    void Fields(FieldList& f) override { f("Products", Products); }
};
