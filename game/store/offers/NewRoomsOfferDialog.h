#pragma once
#include "game/store/upsells/UpsellDialog.h"

class RoomField;

// Tells of new rooms, and of a pack of chips for them if there is one. Its button leads there, the back key
// does not.
class NewRoomsOfferDialog : public UpsellDialog {
public:
    void Initialize(const UpsellScreen& upsellData) override;

    void Close() override { CloseSilently(); }

    void Fields(FieldList& f) override;

protected:
    std::string_view BonusTextLocalizationKey() const override { return "special_offer_upsell_price_off"; }

private:
    Ref<RoomField> room;
    Ref<Text> players;
    Ref<SceneObject> pack;
};
