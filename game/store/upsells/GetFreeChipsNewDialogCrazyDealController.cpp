/*
 * Chooses a deal for the day and fits the panel to it. Created builds a key from the local date;
 * Enabled then checks the products, resizes the panel and looks up the index kept under that key,
 * or picks and keeps a new one. The index points into products, so their order must stay the same
 * during the day.
 */
#include "game/store/upsells/GetFreeChipsNewDialogCrazyDealController.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/store/upsells/GetFreeChipsNewDialog.h"

#include <fmt/chrono.h>

namespace {

constexpr std::size_t dealCount = 3;
constexpr float heightWithDeal = 930;
constexpr float heightWithoutDeal = 780;

}

void GetFreeChipsNewDialogCrazyDealController::Deal::Fields(FieldList& f) {
    f("id", id);
    f("dominoChipsAmount", dominoChipsAmount);
}

void GetFreeChipsNewDialogCrazyDealController::Fields(FieldList& f) {
    f("txtChipsValue", txtChipsValue);
    f("crazyDealGo", crazyDealGo);
    f("panelRectTransform", panelRectTransform);
    f("blockingPanel", blockingPanel);
    f("mainDialog", mainDialog);
    f("products", products);
}

void GetFreeChipsNewDialogCrazyDealController::Created() {
    const auto today = std::chrono::floor<std::chrono::days>(Clock::LocalNow());
    // The count of local days is taken over unchanged, so formatting it does not shift the date to
    // another time zone.
    KeyDeal = fmt::format("{:%F}Deal", std::chrono::sys_days(today.time_since_epoch()));
}

void GetFreeChipsNewDialogCrazyDealController::Enabled() {
    blockingPanel->SetActive(false);
    const bool isAvailable = IsDealAvailable();
    crazyDealGo->SetActive(isAvailable);
    panelRectTransform->SetSize(
        {panelRectTransform->Size().x, isAvailable ? heightWithDeal : heightWithoutDeal});
    // Nothing below may run without the products, since both the amount and the id are read by
    // index.
    if (!isAvailable) return;
    PrepareDeal();
    txtChipsValue->text =
        AmountHelper::GetFullText(products[static_cast<std::size_t>(todayIndex)].dominoChipsAmount);
}

bool GetFreeChipsNewDialogCrazyDealController::IsDealAvailable() const {
    return products.size() == dealCount;
}

void GetFreeChipsNewDialogCrazyDealController::PrepareDeal() {
    if (!preferences) preferences.emplace(Object().name);
    // A kept index wins over a new pick, so closing and opening the page again does not change the
    // deal.
    todayIndex = preferences->Has(KeyDeal) ? preferences->Get<int>(KeyDeal) : PickDeal();
    todayDealProductId = products[static_cast<std::size_t>(todayIndex)].id;
}

// The first one is never that of the day.
int GetFreeChipsNewDialogCrazyDealController::PickDeal() {
    const int picked = Random::Range(1, static_cast<int>(dealCount));
    preferences->Keep(KeyDeal, picked);
    return picked;
}
