#pragma once
#include "engine/scene/Fields.h"

#include <string>
#include <vector>

// --- What the server's store offers, as its lists have it.

struct ChatPackStoreData {
    std::string _id;
    std::string buyId;
    std::string name;
    std::vector<std::string> data; // the phrases
    int priceGoldBones = 0;
    int priceDominoChips = 0;
    bool isNew = false;
    std::string order; // a whole number, by which the packs are sorted

    std::string ToString() const;
    void Fields(FieldList& f);
};

struct AvatarStoreData {
    std::string _id;
    std::string buyId;
    std::string url; // of its picture; empty if the game came with it
    int priceGoldBones = 0;
    int priceDominoChips = 0;

    std::string ToString() const;
    void Fields(FieldList& f);
};

struct BoneSkinServerData {
    std::string _id;
    std::string buyId;
    int priceGoldBones = 0;

    std::string ToString() const;
    void Fields(FieldList& f);
};

// A pack of currency. Each currency's list has its own names for the id and the amount.
struct StoreData {
    std::string id;
    int amountValue = 0;

    virtual ~StoreData() = default;
    virtual void ConvertToBase() = 0;
};

struct TokenStoreData : StoreData {
    std::string _id;
    int amount = 0;

    void ConvertToBase() override;
    void Fields(FieldList& f);
};

struct DominoChipsCurrency : StoreData {
    std::string _id;
    int dominoChipsAmount = 0;

    void ConvertToBase() override;
    void Fields(FieldList& f);
};

struct GoldenBoneStoreData : StoreData {
    std::string _id;
    int goldBonesAmount = 0;

    void ConvertToBase() override;
    void Fields(FieldList& f);
};
