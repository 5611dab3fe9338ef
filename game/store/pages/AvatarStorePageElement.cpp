/*
 * Fills one avatar tile with its data, its price in gold bones or chips, and the portrait, found
 * by id and url.
 */
#include "game/store/pages/AvatarStorePageElement.h"

#include "engine/ui/Image.h"
#include "game/profile/AvatarImage.h"

void AvatarStorePageElement::Fields(FieldList& f) {
    GoodsElementOf::Fields(f);
    f("avatarImage", avatarImage);
}

void AvatarStorePageElement::Init(const AvatarStoreData& avatar) {
    data = avatar;
    SetBuyable(avatar.priceGoldBones, avatar.priceDominoChips);
    AvatarImage::On(*avatarImage).Show(avatar._id, avatar._id, avatar.url);
}
