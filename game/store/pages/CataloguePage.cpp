/*
 * Carries what the store's catalogue pages share: waiting for the list, marking what is owned, and
 * buying. Prepare empties the page, starts the wait and asks for the list; the derived page then
 * adds goods, calls MarkOwned and ends the wait with EndLoading. Both movement and new goods set
 * movedAt, which Buy checks.
 */
#include "game/store/pages/CataloguePage.h"

#include "engine/ui/Rows.h"
#include "game/analytics/PurchaseAnalytics.h"
#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/store/pages/GoodsElement.h"
#include "game/ui/dialogs/LoadingCover.h"

#include <utility>

namespace {

constexpr float secondsUntilHeld = 0.5f; // or the screen would flicker whenever a page opens
constexpr float mostSecondsOfLoading = 10;
constexpr double secondsOfRest = 0.5; // before anything is sold

}

void CataloguePage::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
}

void CataloguePage::Enabled() {
    dataService->Player().OnUpdated.AddForNow(this, &CataloguePage::TakePlayer);
}

void CataloguePage::LateFrame() {
    const glm::vec3 now = Object().WorldPosition();
    // Stores the new position and compares the old one in a single step, so each frame in which
    // the page moves restarts the rest.
    if (std::exchange(place, now) != now) movedAt = Clock::RealTime();
}

void CataloguePage::Prepare() {
    RemoveGoods();
    Stop(loading);
    // Started before the request, so that EndLoading has something to stop even if the answer
    // comes at once.
    loading = Start(HoldPlayer());
    RequestCatalogue();
}

void CataloguePage::RemoveGoods() {
    // The example itself stays, as AddGoods copies it.
    MakeRows(*element, 0);
}

Ref<GoodsElement> CataloguePage::FindGoods(std::string_view id) const {
    for (const Ref<GoodsElement>& goods : Object().GetAllDown<GoodsElement>()) {
        if (goods->Id() == id) return goods;
    }
    return nullptr;
}

// Also what he has bought although the server's answer was lost.
void CataloguePage::MarkOwned() {
    for (const Ref<GoodsElement>& goods : Object().GetAllDown<GoodsElement>()) {
        if (!goods->IsOwned() && IsOwned(goods->Id())) goods->SetOwned();
    }
}

// --- Loading

Routine CataloguePage::HoldPlayer() {
    co_await RealSeconds(secondsUntilHeld);
    // The cover lasts as long as this routine. A list that comes within 0.5 seconds ends the
    // routine before there is a cover; otherwise it goes at 10 seconds at the latest, 0.5 plus
    // 9.5.
    const LoadingCover cover;
    co_await RealSeconds(mostSecondsOfLoading - secondsUntilHeld);
}

// --- Buying

void CataloguePage::Buy(const Purchase& purchase) {
    // If the page last moved at 20.0, a press at 20.3 is dropped without a word and one at 20.5
    // goes through.
    if (Clock::RealTime() - movedAt < secondsOfRest) return;
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::Store);
    const auto take = [this](StoreBuyableItem, int, const std::string& id) { TakeBought(id); };
    networkService->BuyFromServer(purchase.what, purchase.currency, purchase.id, 1, "", {this, take},
                                  purchase.price, true, purchase.buyId);
}

void CataloguePage::TakeBought(const std::string& id) {
    // The tile may be gone by the time the answer comes; then there is nothing to mark here.
    if (const Ref<GoodsElement> goods = FindGoods(id)) goods->SetOwned();
}
