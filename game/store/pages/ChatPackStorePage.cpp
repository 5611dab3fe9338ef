/*
 * Lists the chat packs for sale, adding one tile per frame. The answer to the request only signals
 * that the list is ready: ShowPacks reads the packs from the settings, filters and sorts them, and
 * builds the tiles. After a purchase, TakeBought marks the pack as new both in the settings and on
 * its tile.
 */
#include "game/store/pages/ChatPackStorePage.h"

#include "engine/draw/Screen.h"
#include "engine/ui/Row.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/player/PlayerData.h"
#include "game/net/NetworkService.h"
#include "game/store/pages/ChatPackStorePageElement.h"
#include "game/ui/chat/ChatPacksSmileyContent.h"
#include "game/ui/texts/LocalizationService.h"

#include <algorithm>

namespace {

constexpr float gapOnWideScreens = 80;

bool IsWide(glm::ivec2 screen) {
    // 2400 by 1080 is wide, as 2400 is more than 2160; exactly two to one is not.
    return screen.x > 2 * screen.y;
}

}

ChatPackStorePage::ChatPackStorePage() : CataloguePage(LogProvider::GetLogger("ChatPackStorePage")) {}

void ChatPackStorePage::Fields(FieldList& f) {
    CataloguePage::Fields(f);
    f("horizontalLayoutGroup", horizontalLayoutGroup);
    f("chatPacks", chatPacks);
}

void ChatPackStorePage::Enabled() {
    CataloguePage::Enabled();
    networkService->OnStoreChatpackLoaded.AddForNow(this, &ChatPackStorePage::ShowCatalogue);
}

void ChatPackStorePage::Prepare() {
    // The row may be left unset; then the gap is not touched.
    if (horizontalLayoutGroup && IsWide(Screen::Size())) horizontalLayoutGroup->gap = gapOnWideScreens;
    CataloguePage::Prepare();
}

void ChatPackStorePage::RequestCatalogue() {
    networkService->GetChatPacks();
}

bool ChatPackStorePage::IsOwned(std::string_view id) const {
    const std::vector<std::string>& owned = dataService->Player().chatpacks;
    return std::ranges::find(owned, id) != owned.end();
}

// The settings have them by now.
void ChatPackStorePage::ShowCatalogue(const std::vector<ChatPackStoreData>&) {
    // An earlier routine may still be adding tiles, and two at once would mix their packs.
    Stop(showing);
    showing = Start(ShowPacks());
}

// The cheapest first. Without those that only a newer game has words for.
Routine ChatPackStorePage::ShowPacks() {
    RemoveGoods();
    // A copy, because the routine waits between packs and the settings' list could change
    // meanwhile. Filtering and sorting also leave the original order alone.
    std::vector<ChatPackStoreData> packs = dataService->Settings().ChatPack.ChatPackList;
    std::erase_if(
        packs, [](const ChatPackStoreData& pack) { return !LocalizationService::I->HasChatPack(pack._id); });
    // Gold bones are compared first, then chips, so packs without a gold price lead: (0, 500), (0,
    // 900), (10, 0). Packs with equal prices keep their order from the settings.
    std::ranges::stable_sort(packs, {}, [](const ChatPackStoreData& pack) {
        return std::pair(pack.priceGoldBones, pack.priceDominoChips);
    });
    for (const ChatPackStoreData& pack : packs) {
        co_await NextFrame();
        AddGoods<ChatPackStorePageElement>(&ChatPackStorePage::BuyPack)
            .Init(pack, ChatMessage::AllOf(pack, *chatPacks));
        // Within the loop, as the page is seen between frames and an owned pack would look for
        // sale until the last one was added.
        MarkOwned();
    }
    // The wait ends only after the last pack, or at once if there are none.
    EndLoading();
}

// One with two prices shows gold bones and costs chips.
void ChatPackStorePage::BuyPack(const ChatPackStoreData& pack) {
    log.Info("Buy {}", pack.ToString());
    // Currency and price follow the same test, so they match: with 20 gold bones and 500 chips,
    // 500 chips are paid.
    const bool costsChips = pack.priceDominoChips != 0;
    Buy({.what = StoreBuyableItem::ChatPack,
         .currency = costsChips ? StoreBuyableItem::DominoChips : StoreBuyableItem::GoldBones,
         .id = pack._id,
         .buyId = pack.buyId,
         .price = costsChips ? pack.priceDominoChips : pack.priceGoldBones});
}

void ChatPackStorePage::TakeBought(const std::string& id) {
    CataloguePage::TakeBought(id);
    // A reference this time: the mark has to stay in the settings, so that a tile built later from
    // them shows it too.
    std::vector<ChatPackStoreData>& packs = dataService->Settings().ChatPack.ChatPackList;
    const auto bought = std::ranges::find(packs, id, &ChatPackStoreData::_id);
    if (bought != packs.end()) bought->isNew = true;
    // The cast holds because ShowPacks adds goods of this one type only.
    if (const Ref<GoodsElement> pack = FindGoods(id)) static_cast<ChatPackStorePageElement&>(*pack).MarkNew();
}
