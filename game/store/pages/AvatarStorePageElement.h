#pragma once
#include "game/data/goods/StoreData.h"
#include "game/store/pages/GoodsElement.h"

// A portrait that the store sells.
class AvatarStorePageElement : public GoodsElementOf<AvatarStoreData> {
public:
    void Init(const AvatarStoreData& avatar);

    void Fields(FieldList& f) override;

private:
    Ref<Image> avatarImage;
};
