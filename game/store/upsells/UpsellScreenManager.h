#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"
#include "game/data/goods/StoreBuyableItem.h"
#include "game/store/upsells/UpsellType.h"
#include "game/ui/UniversalDialogType.h"

#include <cstdint>
#include <string>
#include <vector>

class ShaderParams;

// An offer of one pack, shown as a dialog. For a player who lacks a currency there are several, the tiers.
struct UpsellScreen {
    std::string id;
    ::UpsellType upsellType = UpsellType::DominoChips;
    UniversalDialogType upsellDialogType = UniversalDialogType::Error;
    int dominoChipsAmount = 0;
    int goldBonesAmount = 0;
    int tokensAmount = 0;
    std::string ProductId;
    int discount = 0; // in percent; for a better room, how many times the usual amount the pack has
    Color headerColor = Color::Named("ink");
    Color textColor = Color::Named("inkSoft");
    Color currencyColor = Color::Named("ink");
    Ref<ShaderParams> mainImageShaderConfig; // the colours of its picture

    void Fields(FieldList& f);
};

// Knows all offers, and the tier that fits what a player lacks.
class UpsellScreenManager : public Component {
public:
    static inline Ref<UpsellScreenManager> I;

    std::vector<UpsellScreen> upsells;

    // Null if there is none of this type for this dialog.
    const UpsellScreen* TryGetUpsell(UpsellType type, UniversalDialogType dialogType) const;
    // The same, or an empty one for the dialog of an error.
    UpsellScreen GetUpsell(UpsellType type, UniversalDialogType dialogType) const;
    // For a player who wants to pay this amount and owns less: the smallest tier with what he lacks, else the
    // largest. Null if there is no tier of this currency.
    const UpsellScreen* GetClosestUpsellToPurchase(int amount, StoreBuyableItem currencyType) const;

    static bool IsLowCurrencyUpsell(UniversalDialogType type);
    static ::UpsellType GetUpsellTypeByStoreItem(StoreBuyableItem currencyType);
    static int GetCurrency(const UpsellScreen& upsell, StoreBuyableItem currencyType);
    static std::int64_t GetProfileCurrency(StoreBuyableItem currencyType); // what the player owns
    Ref<Picture> GetCurrencyImage(UpsellType type) const;

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    Ref<Picture> chipsImage;
    Ref<Picture> bonesImage;
    Ref<Picture> tokensImage;
};
