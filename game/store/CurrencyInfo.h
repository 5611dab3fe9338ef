/*
 * Pairs currencies with their pictures and offers the lookup through one shared instance, which is
 * null until a component has been created.
 */
#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"
#include "game/data/MiniGamesWinData.h"
#include "game/data/goods/CurrencyType.h"

#include <vector>

struct CurrencyData {
    CurrencyType type = CurrencyType::GoldBone;
    Ref<Picture> sprite;

    void Fields(FieldList& f);
};

// The icon of each currency.
class CurrencyInfo : public Component {
public:
    static inline Ref<CurrencyInfo> I;

    // If a type occurs twice, the lookup gives the entry that stands first.
    std::vector<CurrencyData> currencies;

    Ref<Picture> GetIcon(CurrencyType type) const;
    Ref<Picture> GetIcon(MiniGamePrizeType type) const; // null for prizes that are no currency

    void Fields(FieldList& f) override { f("currencies", currencies); }

protected:
    void Created() override;
};
