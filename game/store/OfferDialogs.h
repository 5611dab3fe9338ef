#pragma once
#include "game/ui/dialogs/UniversalDialog.h"

class AmountView;
struct StoreBundle;
struct UpsellScreen;

// Something that the store offers.
class BundleDialog : public UniversalDialog {
public:
    Callback<> OnClosePressed; // by the player; the game may close it too
    Callback<> OnBought;       // the store has sold it

    void OnClosePress();

    void Fields(FieldList& f) override;
};

// A pack of what the player lacks.
class UpsellDialog : public BundleDialog {
public:
    void Initialize(const UpsellScreen& upsell);

    void Fields(FieldList& f) override;

private:
    Ref<Image> mainImage;
    Ref<AmountView> currencyAmount;
};

// The same when new rooms have opened.
class NewRoomsOfferDialog : public UpsellDialog {};

// A pack of all currencies for new players.
class StarterBundle : public BundleDialog {
public:
    void Initialize(const StoreBundle& bundle);

    void Fields(FieldList& f) override;

private:
    Ref<AmountView> dominoChipsAmount;
    Ref<AmountView> goldBonesAmount;
    Ref<AmountView> tokensAmount;
};

// No ads, and some chips.
class NoAdsDialog : public BundleDialog {
public:
    void Initialize(const UpsellScreen& upsell);
};

// The ways to more chips.
class GetFreeChipsDialog : public UpsellDialog {};

class StoreOfferDialog : public UniversalDialog {};

// Tells of tokens that the player finds in the small games: at first, and then every day.
class FirstFreeTokenDialog : public UniversalDialog {
public:
    void Initialize(int tokens);
};
class FreeTokenDialog : public FirstFreeTokenDialog {};
