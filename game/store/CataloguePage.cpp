/*
 * Does the work that a page of goods needs around its catalogue: it clears the rows, asks for new
 * goods under a loading sign, marks what the player owns, and buys. Prepare begins a loading and
 * EndLoading ends it, with the flag isLoading between them so that the sign is hidden once for
 * each loading. A purchase comes back through TakeBought, which finds the goods by id.
 */
#include "game/store/CataloguePage.h"

#include "engine/ui/Rows.h"
#include "game/ads_analytics/PurchaseAnalytics.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/PlayerData.h"
#include "game/net/NetworkService.h"
#include "game/store/GoodsElement.h"
#include "game/ui/DialogManager.h"

#include <utility>

namespace {

constexpr float mostSecondsOfLoading = 10;

}

void CataloguePage::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
}

void CataloguePage::Enabled() {
    dataService->Player().OnUpdated.AddForNow(this, &CataloguePage::TakePlayer);
}

void CataloguePage::Prepare() {
    RemoveGoods();
    // The exchange gives the former value, so a second Prepare during a loading starts no second
    // timer. With calls at 0 and 6 seconds, the sign goes at 10 seconds at the latest, not at 16.
    if (!std::exchange(isLoading, true)) Start(EndLoadingInTime());
    DialogManager::Instance->ShowLoading();
    RequestCatalogue();
}

void CataloguePage::RemoveGoods() {
    MakeRows(*element, 0);
}

// Also what he has bought although the server's answer was lost.
void CataloguePage::MarkOwned() {
    for (const Ref<GoodsElement>& goods : Object().GetAllDown<GoodsElement>()) {
        if (!goods->IsOwned() && IsOwned(goods->Id())) goods->SetOwned();
    }
}

// --- Loading

Routine CataloguePage::EndLoadingInTime() {
    co_await RealSeconds(mostSecondsOfLoading);
    EndLoading();
}

void CataloguePage::EndLoading() {
    // If the loading has already ended, the timer finds false here and hides nothing that others
    // show.
    if (std::exchange(isLoading, false)) DialogManager::Instance->HideLoading();
}

// --- Buying

void CataloguePage::Buy(const Purchase& purchase) {
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::Store);
    // The id alone tells which goods to mark; the item and the number are not needed.
    const auto take = [this](StoreBuyableItem, int, const std::string& id) { TakeBought(id); };
    networkService->BuyFromServer(purchase.what, purchase.currency, purchase.id, 1, "", {this, take},
                                  purchase.price, true, purchase.buyId);
}

void CataloguePage::TakeBought(const std::string& id) {
    // Does not stop at the first match, so all elements with this id are marked.
    for (const Ref<GoodsElement>& goods : Object().GetAllDown<GoodsElement>()) {
        if (goods->Id() == id) goods->SetOwned();
    }
}
