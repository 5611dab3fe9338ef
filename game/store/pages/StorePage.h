/*
 * Turns the products of a configuration into rows of packs. Prepare builds one entry for each
 * product and hands the list to SetupStorePage, which makes the rows after the example and gives
 * each its entry and picture. The amount and the pictures are reached through member pointers, so
 * one template serves currencies whose fields have different names.
 */
#pragma once
#include "engine/ui/Rows.h"
#include "game/data/goods/StoreData.h"
#include "game/menu/MainMenuManager.h"
#include "game/store/StoreSubPageBehavior.h"
#include "game/store/pages/StoreCurrencyImages.h"
#include "game/store/pages/StorePageConfig.h"
#include "game/store/pages/StorePageElement.h"

// A page of the store with packs of one currency: as its configuration lists them, each with the picture of
// its place.
template<class Entry, int Entry::*amount, StoreCurrencyImages::List StoreCurrencyImages::*pictures>
class StorePage : public Component, public IStorePage {
public:
    void Prepare() override { LoadFromConfig(); }

    void SetupStorePage(const std::vector<Entry>& list) {
        const StoreCurrencyImages::List& images = (*MainMenuManager::I->storeCurrencyImages).*pictures;
        int index = 0;
        ShowRows(list, *example, [&](SceneObject& shown, const Entry& entry) {
            StorePageElement<Entry>& element = *shown.Get<StorePageElement<Entry>>();
            element.Init(entry);
            // The index counts the calls of this lambda, so pictures match their places as long as
            // rows are filled in the order of the list.
            element.SetImage(StoreCurrencyImages::GetImage(images, index++));
        });
    }

    void Fields(FieldList& f) override {
        f("storeConfig", storeConfig);
        f("example", example);
    }

private:
    void LoadFromConfig() {
        std::vector<Entry> list;
        for (const StoreProductEntry& product : storeConfig->products) {
            Entry& entry = list.emplace_back();
            entry._id = product.id;
            entry.*amount = product.amount;
            // Comes after the id and the amount are filled in, and before any row reads the entry.
            entry.ConvertToBase();
        }
        SetupStorePage(list);
    }

    Ref<StorePageConfig> storeConfig;
    Ref<SceneObject> example; // of a pack
};
