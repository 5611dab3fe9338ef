#pragma once
#include "game/store/offers/BundleDialog.h"
#include "game/store/upsells/UpsellType.h"

#include <string_view>
#include <vector>

class AmountView;
struct UpsellScreen;

// Stands before a player who lacks a currency: what he needs, what he has, and where more comes from.
class UpsellDialog : public BundleDialog {
public:
    virtual void Initialize(const UpsellScreen& upsellData);
    void ShowPrice(int price); // of what he cannot pay for

    void Fields(FieldList& f) override;

protected:
    virtual std::string_view BonusTextLocalizationKey() const { return "menu_dialog_room_upsell_price_off"; }

private:
    // A view shows what it has a place for.
    Ref<Image> mainImage;
    Ref<Image> currency;
    Ref<Text> currencyAmount;
    Ref<Text> bonus;
    Ref<Text> leftText;
    Ref<Text> rightText;
    Ref<Image> tray;                    // with very little in it
    std::vector<Ref<SceneObject>> ways; // to more chips, gold bones and tokens
    Ref<AmountView> needed;
    Ref<AmountView> owned;

    UpsellType lacking{};
};
