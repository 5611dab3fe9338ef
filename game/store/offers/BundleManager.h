#pragma once
#include "engine/scene/Component.h"
#include "game/data/goods/StoreBuyableItem.h"
#include "game/ui/UniversalDialogType.h"

#include <string>
#include <vector>

struct BundleCurrency {
    StoreBuyableItem currencyType = StoreBuyableItem::DominoChips;
    int currencyAmount = 0;

    void Fields(FieldList& f);
};

// Several currencies in one pack.
struct StoreBundle {
    std::string id;
    UniversalDialogType bundleType = UniversalDialogType::StarterBundle; // in which it is offered
    std::vector<BundleCurrency> bundleCurrencies;

    int AmountOf(StoreBuyableItem currency) const;

    void Fields(FieldList& f);
};

class BundleManager : public Component {
public:
    static inline Ref<BundleManager> I;

    std::vector<StoreBundle> Bundles;

    // Null if there is none of this kind.
    const StoreBundle* GetBundle(UniversalDialogType type) const;

    void Fields(FieldList& f) override { f("Bundles", Bundles); }

protected:
    void Created() override;
};
