#pragma once
#include "game/store/offers/BundleDialog.h"

class AmountView;
class Text;
struct StoreBundle;

// A pack of all currencies for new players. It is offered for some minutes, which are counted down beside it
// (see StarterPackTimer).
class StarterBundle : public BundleDialog {
public:
    void Initialize(const StoreBundle& bundleData);

    void Fields(FieldList& f) override;

private:
    Ref<AmountView> dominoChipsAmount;
    Ref<AmountView> goldBonesAmount;
    Ref<AmountView> tokensAmount;
    Ref<Text> extraTitle;
};
