/*
 * Lists the avatars for sale and sends purchases of them. The base class's Prepare calls
 * RequestCatalogue, the network service answers through OnStoreAvatarsLoaded, and ShowCatalogue
 * builds the tiles, whose clicks lead to BuyAvatar and on to Buy.
 */
#include "game/store/pages/AvatarStorePage.h"

#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/net/NetworkService.h"
#include "game/profile/AvatarInfo.h"
#include "game/store/pages/AvatarStorePageElement.h"

#include <algorithm>

AvatarStorePage::AvatarStorePage() : CataloguePage(LogProvider::GetLogger("AvatarStorePage")) {}

void AvatarStorePage::Enabled() {
    // The base listens to player updates here; without it, avatars gained later would not be
    // marked as owned.
    CataloguePage::Enabled();
    networkService->OnStoreAvatarsLoaded.AddForNow(this, &AvatarStorePage::ShowCatalogue);
}

void AvatarStorePage::RequestCatalogue() {
    networkService->GetAvatars();
}

bool AvatarStorePage::IsOwned(std::string_view id) const {
    const std::vector<PlayerAvatarsData>& owned = dataService->Player().avatars;
    return std::ranges::find(owned, id, &PlayerAvatarsData::_id) != owned.end();
}

// Without those that only a newer game has.
void AvatarStorePage::ShowCatalogue(const std::vector<AvatarStoreData>& avatars) {
    // The list may be answered more than once, and the tiles would then be doubled.
    RemoveGoods();
    for (const AvatarStoreData& avatar : avatars) {
        // An avatar can be drawn from its url or from the game's own pictures; one with neither is
        // left out.
        if (avatar.url.empty() && !AvatarInfo::I->IsLocalAvatar(avatar._id)) continue;
        AddGoods<AvatarStorePageElement>(&AvatarStorePage::BuyAvatar).Init(avatar);
    }
    // Only after the loop, since it goes through the tiles that are already there.
    MarkOwned();
    EndLoading();
}

void AvatarStorePage::BuyAvatar(const AvatarStoreData& avatar) {
    log.Info("Buy {}", avatar.ToString());
    log.Info("Purchase initiated: _id='{}' buyId='{}' priceGoldBones={} priceDominoChips={}", avatar._id,
             avatar.buyId, avatar.priceGoldBones, avatar.priceDominoChips);
    // Only a warning: the purchase still goes out, with the empty buyId.
    if (avatar.buyId.empty()) log.Warn("buyId is null or empty for avatar _id='{}'", avatar._id);
    const bool costsGold = avatar.priceGoldBones != 0;
    Buy({.what = StoreBuyableItem::Avatar,
         .currency = costsGold ? StoreBuyableItem::GoldBones : StoreBuyableItem::DominoChips,
         .id = avatar._id,
         .buyId = avatar.buyId,
         .price = avatar.priceDominoChips > 0 ? avatar.priceDominoChips : avatar.priceGoldBones});
}
