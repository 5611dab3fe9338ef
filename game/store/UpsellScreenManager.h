#pragma once
#include "engine/scene/Component.h"
#include "game/store/StoreBuyableItem.h"
#include "game/ui/UniversalDialogType.h"

#include <string>
#include <vector>

// What is offered.
enum class UpsellType : std::uint8_t {
    DominoChips,
    GoldBones,
    Tokens,
    SorryLoser,
    NoAds,
    RateUs,
    NextRoom,
    ChristmasOffer
};

// An offer of one pack, shown as a dialog to a player who lacks a currency.
struct UpsellScreen {
    std::string id;
    UpsellType upsellType = UpsellType::DominoChips;
    UniversalDialogType upsellDialogType = UniversalDialogType::Error;
    int dominoChipsAmount = 0;
    int goldBonesAmount = 0;
    int tokensAmount = 0;
    std::string ProductId;
    int discount = 0; // how many times the usual amount it has

    int AmountOf(StoreBuyableItem currency) const;

    void Fields(FieldList& f);
};

// Knows all offers, and the one that fits what a player lacks.
class UpsellScreenManager : public Component {
public:
    static inline Ref<UpsellScreenManager> I;

    std::vector<UpsellScreen> upsells;

    // Null if there is none of this type for this dialog.
    const UpsellScreen* TryGetUpsell(UpsellType type, UniversalDialogType dialogType) const;
    // The smallest pack with at least this amount, else the largest. Null if none has this currency.
    const UpsellScreen* GetClosestUpsellToPurchase(int amount, StoreBuyableItem currencyType) const;

    void Fields(FieldList& f) override { f("upsells", upsells); }

protected:
    void Created() override;
};
