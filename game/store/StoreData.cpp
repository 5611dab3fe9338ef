/*
 * Ties the members of the store's goods to the names they have in the data, and gives packs of
 * tokens, domino chips and gold bones a common id and amount. ConvertToBase copies what is there
 * at that moment, so it has to run after the fields are filled.
 */
#include "game/store/StoreData.h"

void ChatPackStoreData::Fields(FieldList& f) {
    f("_id", _id);
    f("buyId", buyId);
    f("name", name);
    f("data", data);
    f("priceGoldBones", priceGoldBones);
    f("priceDominoChips", priceDominoChips);
    f("isNew", isNew);
    f("order", order);
}

void AvatarStoreData::Fields(FieldList& f) {
    f("_id", _id);
    f("buyId", buyId);
    f("url", url);
    f("priceGoldBones", priceGoldBones);
    f("priceDominoChips", priceDominoChips);
}

void BoneSkinServerData::Fields(FieldList& f) {
    f("_id", _id);
    f("buyId", buyId);
    f("priceGoldBones", priceGoldBones);
}

void TokenStoreData::Fields(FieldList& f) {
    f("_id", _id);
    f("amount", amount);
}

// Later changes to _id or amount do not reach the copies until this is called again.
void TokenStoreData::ConvertToBase() {
    id = _id;
    amountValue = amount;
}

void DominoChipsCurrency::Fields(FieldList& f) {
    f("_id", _id);
    f("dominoChipsAmount", dominoChipsAmount);
}

void DominoChipsCurrency::ConvertToBase() {
    id = _id;
    amountValue = dominoChipsAmount;
}

void GoldenBoneStoreData::Fields(FieldList& f) {
    f("_id", _id);
    f("goldBonesAmount", goldBonesAmount);
}

void GoldenBoneStoreData::ConvertToBase() {
    id = _id;
    amountValue = goldBonesAmount;
}
