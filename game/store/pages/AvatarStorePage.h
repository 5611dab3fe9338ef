/*
 * Declares the avatar page, which supplies the request, the test for ownership and the purchase,
 * while CataloguePage handles loading and the marking of tiles.
 */
#pragma once
#include "game/data/goods/StoreData.h"
#include "game/store/pages/CataloguePage.h"

#include <vector>

// The portraits that the store sells.
class AvatarStorePage : public CataloguePage {
public:
    AvatarStorePage();

protected:
    void Enabled() override;
    void RequestCatalogue() override;
    bool IsOwned(std::string_view id) const override;

private:
    void ShowCatalogue(const std::vector<AvatarStoreData>& avatars);
    void BuyAvatar(const AvatarStoreData& avatar);
};
