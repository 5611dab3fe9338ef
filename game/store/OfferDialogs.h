#pragma once
#include "game/store/UpsellDialog.h"

struct StoreBundle;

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

// The ways to more chips.
class GetFreeChipsDialog : public UpsellDialog {};

class StoreOfferDialog : public UniversalDialog {};

// Tells of tokens that the player finds in the small games: at first, and then every day.
class FirstFreeTokenDialog : public UniversalDialog {
public:
    void Initialize(int tokens);
};
class FreeTokenDialog : public FirstFreeTokenDialog {};
