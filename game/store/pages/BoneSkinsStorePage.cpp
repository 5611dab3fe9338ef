/*
 * Lists the tile skins for sale and sends purchases of them. The server's list gives ids and
 * prices, BoneSkinInfo gives the looks, and ShowCatalogue joins the two by id. Clicks on the
 * blocks come back to BuySkin, which pays in gold bones.
 */
#include "game/store/pages/BoneSkinsStorePage.h"

#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/net/NetworkService.h"
#include "game/scenery/BoneSkinInfo.h"
#include "game/store/pages/BoneSkinBlock.h"

#include <algorithm>

BoneSkinsStorePage::BoneSkinsStorePage() : CataloguePage(LogProvider::GetLogger("BoneSkinsStorePage")) {}

void BoneSkinsStorePage::Fields(FieldList& f) {
    CataloguePage::Fields(f);
    f("fields", fields);
}

void BoneSkinsStorePage::Enabled() {
    CataloguePage::Enabled();
    networkService->OnStoreBonesLoaded.AddForNow(this, &BoneSkinsStorePage::ShowCatalogue);
}

void BoneSkinsStorePage::RequestCatalogue() {
    networkService->GetBoneSkins();
}

bool BoneSkinsStorePage::IsOwned(std::string_view id) const {
    const std::vector<std::string>& owned = dataService->Player().bones;
    // The player's skins are kept as plain ids, so the id itself is compared.
    return std::ranges::find(owned, id) != owned.end();
}

// Without those that only a newer game has.
void BoneSkinsStorePage::ShowCatalogue(const std::vector<BoneSkinServerData>& skins) {
    RemoveGoods();
    std::size_t place = 0;
    for (const BoneSkinServerData& skin : skins) {
        const BoneSkinInfoData* description = BoneSkinInfo::I->GetBoneSkinInfo(skin._id);
        // A null description means that this game has no picture for the skin.
        if (!description) continue;
        // The place advances only for skins that are shown, so skipped ones leave no gap in the
        // order of colours. With three colours the fourth skin shown gets the first again. At
        // least one colour must be set, as the remainder by zero is undefined.
        AddGoods<BoneSkinBlock>(&BoneSkinsStorePage::BuySkin)
            .SetData(*description, skin, fields[place++ % fields.size()]);
    }
    MarkOwned();
    EndLoading();
}

void BoneSkinsStorePage::BuySkin(const BoneSkinServerData& skin) {
    log.Info("Buy {}", skin.ToString());
    Buy({.what = StoreBuyableItem::BoneSkin,
         .currency = StoreBuyableItem::GoldBones,
         .id = skin._id,
         .buyId = skin.buyId,
         .price = skin.priceGoldBones});
}
