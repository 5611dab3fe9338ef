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

class StoreOfferDialog : public UniversalDialog {};
