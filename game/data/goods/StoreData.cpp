/*
 * Names the fields of the store's lists and prints some of their entries. The three currency packs
 * differ in the name of their amount, so ConvertToBase copies id and amount into the shared
 * StoreData members, which code can then read without knowing the currency.
 */
#include "game/data/goods/StoreData.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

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

// Leaves out isNew and order.
std::string ChatPackStoreData::ToString() const {
    return fmt::format("id:{}buyId:{} name : {} data : {} Price in Bone {} Price in chips {}", _id, buyId,
                       name, fmt::join(data, ","), priceGoldBones, priceDominoChips);
}

void AvatarStoreData::Fields(FieldList& f) {
    f("_id", _id);
    f("buyId", buyId);
    f("url", url);
    f("priceGoldBones", priceGoldBones);
    f("priceDominoChips", priceDominoChips);
}

std::string AvatarStoreData::ToString() const {
    return fmt::format("id:{}buyId:{} url {} Price in Bone {}Price in chips {}", _id, buyId, url,
                       priceGoldBones, priceDominoChips);
}

void BoneSkinServerData::Fields(FieldList& f) {
    f("_id", _id);
    f("buyId", buyId);
    f("priceGoldBones", priceGoldBones);
}

std::string BoneSkinServerData::ToString() const {
    return fmt::format("_id:{}, buyId:{}, priceGoldBones:{}", _id, buyId, priceGoldBones);
}

// The inherited id and amountValue are not among the fields, so they keep their defaults until
// ConvertToBase runs.
void TokenStoreData::Fields(FieldList& f) {
    f("_id", _id);
    f("amount", amount);
}

// Has to be called after the fields are filled, and again if they change, because it makes copies.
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
    // A pack with dominoChipsAmount 500 gets amountValue 500, just as a token pack gets it from
    // amount.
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
