#pragma once
#include "engine/scene/Classes.h"

#include <string>
#include <vector>

// So much of a currency in one pack.
struct StoreProductEntry {
    std::string id;
    int amount = 0;

    void Fields(FieldList& f) {
        f("id", id);
        f("amount", amount);
    }
};

// The packs on a page of the store, from the smallest on.
class StorePageConfig : public DataAsset {
public:
    using DataAsset::DataAsset;

    std::vector<StoreProductEntry> products;

    static Ref<StorePageConfig> Load(std::string_view path) { return LoadData<StorePageConfig>(path); }

    void Fields(FieldList& f) override { f("products", products); }
};
