/*
 * Decides whether a player is offered a pack of chips that lifts him into a room with a higher
 * wager. After a match, TryShowUpsell asks about the last purchase, then the packs, then the half
 * hour of the day; the banner has a look counter in place of the half hour. CheckProducts is the
 * core of both: it tries the packs from the smallest up and, when one fits, leaves pack and room
 * in currentViewData, from which the dialog is filled. ShowUpsellFromBanner checks nothing itself,
 * so a banner question has to have passed before it.
 */
#include "game/store/offers/NextRoomDialogShowController.h"

#include "engine/scene/Clock.h"
#include "engine/store/Preferences.h"
#include "game/analytics/PurchaseAnalytics.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/services/Services.h"
#include "game/store/upsells/UpsellScreenManager.h"
#include "game/ui/DialogManager.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <date/date.h>
#include <sstream>

namespace {

using namespace std::chrono;

const EngineLog& logger = LogProvider::GetLogger("NextRoomDialogShowController");

// Saved and compared in local time, whereas the daily first launch below is kept in UTC.
constexpr std::string_view LastPurchaseKey = "lastPurchaseKey";
constexpr std::string_view nextRoomDailyFirstLaunchKey = "nextRoomDailyFirstLaunch";
// The two banners count apart, so a look at one does not move the other on.
constexpr std::string_view bannerShowCounterTwoPlayersKey = "bannerShowCounterTwoPlayers";
constexpr std::string_view bannerShowCounterFourPlayersKey = "bannerShowCounterFourPlayers";

constexpr int secondsInMinute = 60;
constexpr int timerMinutes = 30;
constexpr int bannerShowFrequency = 3;
constexpr int daysWithoutOffer = 6; // after a purchase

// While there is no bonus pack, these are for players who have never bought anything.
constexpr std::array<std::string_view, 1> productsToCheckPurchaseDate = {"5f609d590dd069e4fa8bfead"};

// --- Dates, which are kept as text

constexpr const char* datePattern = "%F %T";

// Relabels local wall time as system time, so that the date functions below can split it into
// days. The result is not UTC: compare it with other local values made this way, not with Now().
sys_seconds SecondsOf(Clock::Local time) {
    return floor<seconds>(sys_time<Clock::Ticks>(time.time_since_epoch()));
}

// The first of all days if there is none.
sys_seconds LoadDate(std::string_view key) {
    // Text that does not match the pattern puts the stream into a failed state, and the last line
    // then returns the first day instead of a half-read time.
    std::istringstream text(Preferences::Text(key));
    sys_seconds time;
    text >> date::parse(datePattern, time);
    return text ? time : sys_seconds(sys_days(year(1) / 1 / 1));
}

// Uses the same pattern as LoadDate, so the two have to change together. It returns the text so
// that a caller can save and log in one expression.
std::string SaveDate(std::string_view key, sys_seconds time) {
    std::string text = date::format(datePattern, time);
    Preferences::SetText(key, text);
    return text;
}

// Counts from 1: 1 January gives 0 + 1 = 1, and 1 February gives 31 + 1 = 32.
int DayOfYear(sys_seconds time) {
    const sys_days day = floor<days>(time);
    return static_cast<int>((day - sys_days(year_month_day(day).year() / 1 / 1)).count()) + 1;
}

day DayOfMonth(sys_seconds time) {
    return year_month_day(floor<days>(time)).day();
}

std::string Print(sys_seconds time) {
    return date::format(datePattern, time);
}

sys_seconds Now() {
    return floor<seconds>(Clock::UtcNow());
}

// Reading has a side effect when no date is stored: the present moment is saved as the start, and
// later calls then load that one.
sys_seconds GetDailyFirstLaunchDate() {
    if (!Preferences::Has(nextRoomDailyFirstLaunchKey)) {
        const sys_seconds now = Now();
        // The date is saved inside the argument of the log call, so removing this line would also
        // remove the saving.
        logger.Info("GetDailyFirstLaunchDate: key not found, using now={}",
                    SaveDate(nextRoomDailyFirstLaunchKey, now));
        return now;
    }
    const sys_seconds time = LoadDate(nextRoomDailyFirstLaunchKey);
    logger.Info("GetDailyFirstLaunchDate: loaded from prefs, date={}", Print(time));
    return time;
}

IDataService& Data() {
    return *Services::Get<IDataService>();
}

}

// --- After a match

bool NextRoomDialogShowController::TryShowUpsell(std::uint64_t userDominoChipsAmount,
                                                 const Callback<>& onClose) {
    logger.Info("TryShowUpsell: userDominoChipsAmount={}", userDominoChipsAmount);
    // The order matters. CheckTimer may start the half hour and so comes last; asked earlier, it
    // would use up the time while there is nothing to offer. CheckProducts has to pass before the
    // dialog, because it fills currentViewData.
    if (!CheckTheLastPurchase()) {
        logger.Info("TryShowUpsell: rejected by CheckTheLastPurchase");
        return false;
    }
    if (!CheckProducts(userDominoChipsAmount)) {
        logger.Info("TryShowUpsell: rejected by CheckProducts");
        return false;
    }
    int timerSecondsLeft = 0;
    if (!CheckTimer(timerSecondsLeft)) {
        logger.Info("TryShowUpsell: rejected by CheckTimer, timerSecondsLeft={}", timerSecondsLeft);
        return false;
    }
    logger.Info("TryShowUpsell: showing dialog, room={}, productId={}, timerSecondsLeft={}",
                currentViewData.room, currentViewData.productView.id, timerSecondsLeft);
    // The dialog manager has the last word: this can still be false, although the half hour has
    // already begun.
    return DialogManager::Instance->ShowNextRoomDialog(currentViewData, onClose, timerSecondsLeft);
}

// Only the day of the year counts, not the year.
bool NextRoomDialogShowController::CheckTheLastPurchase() {
    const sys_seconds last = LoadDate(LastPurchaseKey);
    const sys_seconds now = SecondsOf(Clock::LocalNow());
    // Six days apart is still too soon: a purchase on day 100 blocks the offer through day 106,
    // and on day 107 the difference is 7 and passes.
    const int difference = std::abs(DayOfYear(now) - DayOfYear(last));
    const bool result = difference > daysWithoutOffer;
    logger.Info("CheckTheLastPurchase: result={}, difference={}, lastPurchaseDate={}, now={}", result,
                difference, Print(last), Print(now));
    return result;
}

void NextRoomDialogShowController::SetLastPurchaseDate() {
    // The saving happens while the log's argument is built. It has to use the local clock, as
    // CheckTheLastPurchase does, or the two could disagree about the day.
    logger.Info("SetLastPurchaseDate: date={}", SaveDate(LastPurchaseKey, SecondsOf(Clock::LocalNow())));
}

// The half hour of a day begins with the first match after which there is something to offer.
bool NextRoomDialogShowController::CheckTimer(int& timerSecondsLeft) {
    // Read before the present time, so that a start saved just now lies no later than it and
    // nearly the whole half hour is left.
    const sys_seconds first = GetDailyFirstLaunchDate();
    const sys_seconds now = Now();
    timerSecondsLeft = timerMinutes * secondsInMinute;
    // Both times are UTC, so the day changes at UTC midnight. A half hour begun at 23:50 is
    // replaced at 00:05 by a new one with the full 1800 seconds.
    if (DayOfMonth(first) != DayOfMonth(now)) {
        logger.Info("CheckTimer: new day detected, dailyFirstLaunch={}, now={}", Print(first), Print(now));
        // This log call also stores the new start; without it each later match of the day would
        // count as the first.
        logger.Info("SetDailyfirstLaunchDate: date={}", SaveDate(nextRoomDailyFirstLaunchKey, now));
        return true;
    }
    const auto passed = now - first;
    // After 10 minutes 1800 - 600 = 1200 seconds are left. Once the time is over the number is
    // zero or negative, and the result is false, so the dialog does not get it.
    timerSecondsLeft -= static_cast<int>(passed.count());
    const bool result = passed < minutes(timerMinutes);
    logger.Info("CheckTimer: result={}, deltaMinutes={}, timerMinutes={}, timerSecondsLeft={}", result,
                duration<double, std::ratio<secondsInMinute>>(passed).count(), timerMinutes,
                timerSecondsLeft);
    return result;
}

// --- The packs

bool NextRoomDialogShowController::CheckProducts(std::uint64_t userDominoChipsAmount) {
    logger.Info("CheckProducts: userDominoChipsAmount={}, areProductViewsInited={}", userDominoChipsAmount,
                !productsViews.empty());
    // The list is built at the first need and then kept. While it is empty, each check tries
    // again, so packs that arrive late are still found.
    if (productsViews.empty()) InitProductViews();
    // Has to be set before the search, since CheckProductNoPurchase reads it for each pack.
    checkNoPurchase = CheckNoPurchase();
    logger.Info("CheckProducts: checkNoPurchase={}, productsViews.Count={}", checkNoPurchase,
                productsViews.size());
    // The test is more than a question: the pack that passes also writes currentViewData. The
    // search stops there, so the view belongs to the pack found; if none passes, the view of an
    // earlier check remains.
    const auto found = std::ranges::find_if(productsViews, [=](const NextRoomProductView& product) {
        return CheckProduct(product, userDominoChipsAmount);
    });
    if (found == productsViews.end()) {
        logger.Info("CheckProducts: no suitable product found");
        return false;
    }
    logger.Info("CheckProducts: suitable product found, productId={}", found->id);
    return true;
}

void NextRoomDialogShowController::InitProductViews() {
    if (!UpsellScreenManager::I) return;
    // A copy, so that dropping the other types of upsell does not change the manager's own list.
    std::vector<UpsellScreen> upsells = UpsellScreenManager::I->upsells;
    std::erase_if(upsells,
                  [](const UpsellScreen& upsell) { return upsell.upsellType != UpsellType::NextRoom; });
    logger.Info("InitProductViews: nextRoomUpsells.Count={}", upsells.size());
    for (const UpsellScreen& upsell : upsells) {
        // Has to come before the cast below, which would turn a negative amount into a huge
        // unsigned one.
        if (upsell.dominoChipsAmount <= 0) {
            logger.Info("InitProductViews: product not found, productId={}", upsell.ProductId);
            continue;
        }
        logger.Info("InitProductViews: adding product, productId={}, chipsMultiplier={}, productChips={}",
                    upsell.ProductId, upsell.discount, upsell.dominoChipsAmount);
        productsViews.push_back(
            {upsell.ProductId, upsell.discount, static_cast<std::uint64_t>(upsell.dominoChipsAmount)});
    }
    // The smallest comes first so that CheckProducts settles on the smallest pack that is enough
    // for a better room.
    std::ranges::sort(productsViews, {}, &NextRoomProductView::chipsAmount);
    logger.Info("InitProductViews: productsViews.Count={}", productsViews.size());
}

// True only for a player who has bought nothing and whose first launch is long enough ago. Parts
// of a day count: with a limit of 3, three and a half days pass but exactly 3 do not.
bool NextRoomDialogShowController::CheckNoPurchase() {
    const PromotionData& promotions = Data().Promotions();
    logger.Info("CheckNoPurchase: didPurchase={}", promotions.DidPurchase);
    if (promotions.DidPurchase) return false;
    const int noPurchasesDays = Data().RemoteConfig().NoPurchasesDays;
    const double experienceDays =
        duration<double, days::period>(Clock::UtcNow() - promotions.FirstLaunchDate()).count();
    const bool result = experienceDays > noPurchasesDays;
    logger.Info("CheckNoPurchase: experienceDays={}, noPurchasesDays={}, result={}", experienceDays,
                noPurchasesDays, result);
    return result;
}

bool NextRoomDialogShowController::CheckProduct(const NextRoomProductView& product,
                                                std::uint64_t userDominoChipsAmount) {
    const bool noPurchasePassed = CheckProductNoPurchase(product.id);
    // The rooms are searched only if the pack is allowed, so a rejected pack cannot get into
    // currentViewData.
    const bool result = noPurchasePassed && GetNextRoomByProduct(product, userDominoChipsAmount);
    logger.Info("CheckProduct: productId={}, noPurchasePassed={}, result={}", product.id, noPurchasePassed,
                result);
    return result;
}

bool NextRoomDialogShowController::CheckProductNoPurchase(std::string_view id) {
    const int bonusPackActive = Data().RemoteConfig().BonusPackActive;
    const bool isForFewer =
        std::ranges::find(productsToCheckPurchaseDate, id) != productsToCheckPurchaseDate.end();
    // All three conditions are needed to reject a pack. One that is not in the list passes
    // whatever the player has bought.
    if (bonusPackActive == 0 && !checkNoPurchase && isForFewer) {
        logger.Info("CheckProductNoPurchase: rejected, id={}, bonusPackActive=0, checkNoPurchase={}", id,
                    checkNoPurchase);
        return false;
    }
    logger.Info("CheckProductNoPurchase: passed, id={}, bonusPackActive={}, checkNoPurchase={}", id,
                bonusPackActive, checkNoPurchase);
    return true;
}

// --- The rooms

bool NextRoomDialogShowController::GetNextRoomByProduct(const NextRoomProductView& product,
                                                        std::uint64_t userDominoChipsAmount) {
    const std::uint64_t futureAmount = userDominoChipsAmount + product.chipsAmount;
    logger.Info("GetNextRoomByProduct: productId={}, userDominoChipsAmount={}, futureAmount={}", product.id,
                userDominoChipsAmount, futureAmount);
    const std::string room = GetNextRoom(userDominoChipsAmount, futureAmount);
    logger.Info("GetNextRoomByProduct: result={}, room={}", !room.empty(), room);
    // Written only on success, so a pack that opens nothing leaves the last valid pair in place.
    if (!room.empty()) currentViewData = {product, room};
    return !room.empty();
}

// The dearest one that opens. It has to be better than the one that the player can afford already.
std::string NextRoomDialogShowController::GetNextRoom(std::uint64_t currentChips, std::uint64_t futureChips) {
    std::vector<RoomFromServerData> rooms = Data().RoomsCollection().CurrentRoomFromServerData();
    // Tournaments go first, so they count neither as the player's present room nor as the next
    // one.
    std::erase_if(rooms, &RoomFromServerData::isTournament);
    logger.Info("GetNextRoom: currentChips={}, futureChips={}, rooms.Count={}", currentChips, futureChips,
                rooms.size());
    if (rooms.empty()) {
        logger.Info("GetNextRoom: no rooms available");
        return {};
    }
    // The dearest first: both searches below rely on this order. Rooms with equal wagers keep the
    // order in which they came.
    std::ranges::stable_sort(rooms, std::greater(), &RoomFromServerData::wager);
    // A reference into the sorted vector, which the loop compares by address. The vector must not
    // be changed or copied between here and the end of the loop.
    const RoomFromServerData& present = FindBestRoom(rooms, currentChips);
    logger.Info("GetNextRoom: currentRoom={}", present.name);
    // With wagers 1000, 500 and 100, a player with 200 chips has the room for 100. A pack of 400
    // makes 600: 1000 is skipped and 500 is returned. A pack of 200 makes 400, so the loop reaches
    // the present room and ends with none.
    for (const RoomFromServerData& room : rooms) {
        if (&room == &present || room.wager == 0) {
            logger.Info("GetNextRoom: reached current room boundary, room={}, wager={}", room.name,
                        room.wager);
            break;
        }
        if (static_cast<std::uint64_t>(room.wager) > futureChips) continue;
        logger.Info("GetNextRoom: next room found, room={}, wager={}", room.name, room.wager);
        return room.name;
    }
    logger.Info("GetNextRoom: no next room found");
    return {};
}

// Expects rooms sorted by falling wager, so the first that fits is the dearest affordable one. The
// list must not be empty, which GetNextRoom sees to, because a player who can afford none gets the
// last, cheapest room.
const RoomFromServerData&
NextRoomDialogShowController::FindBestRoom(const std::vector<RoomFromServerData>& rooms,
                                           std::uint64_t currentChips) {
    const auto found = std::ranges::find_if(rooms, [=](const RoomFromServerData& room) {
        return static_cast<std::uint64_t>(room.wager) <= currentChips;
    });
    if (found == rooms.end()) {
        logger.Info("FindBestRoom: no room fits, using fallback room={}, currentChips={}", rooms.back().name,
                    currentChips);
        return rooms.back();
    }
    logger.Info("FindBestRoom: found room={}, wager={}, currentChips={}", found->name, found->wager,
                currentChips);
    return *found;
}

// --- The banner

bool NextRoomDialogShowController::ShouldShowBannerTwoPlayers(std::uint64_t userDominoChipsAmount) {
    const bool result = CheckBanner(bannerShowCounterTwoPlayersKey, userDominoChipsAmount);
    logger.Info("ShouldShowBannerTwoPlayers: result={}, userDominoChipsAmount={}", result,
                userDominoChipsAmount);
    return result;
}

bool NextRoomDialogShowController::ShouldShowBannerFourPlayers(std::uint64_t userDominoChipsAmount) {
    const bool result = CheckBanner(bannerShowCounterFourPlayersKey, userDominoChipsAmount);
    logger.Info("ShouldShowBannerFourPlayers: result={}, userDominoChipsAmount={}", result,
                userDominoChipsAmount);
    return result;
}

bool NextRoomDialogShowController::CheckBanner(std::string_view key, std::uint64_t userDominoChipsAmount) {
    // Comes first, so the look is counted even when the later checks fail, and the packs are
    // searched only on a look whose turn it is.
    const bool counterPassed = CheckBannerCounter(key);
    const bool productsPassed = counterPassed && CheckProducts(userDominoChipsAmount);
    const bool lastPurchasePassed = productsPassed && CheckTheLastPurchase();
    logger.Info("CheckBanner: key={}, counterPassed={}, productsPassed={}, lastPurchasePassed={}", key,
                counterPassed, productsPassed, lastPurchasePassed);
    return lastPurchasePassed;
}

bool NextRoomDialogShowController::CheckBannerCounter(std::string_view key) {
    // Starting from -1, the counter runs 0, 1, 2, 0, so looks 1, 4 and 7 pass. The remainder is
    // what is stored, so the number stays below 3.
    const std::int64_t counter = (Preferences::Whole(key, -1) + 1) % bannerShowFrequency;
    Preferences::SetWhole(key, counter);
    logger.Info("CheckBannerCounter: key={}, counter={}, result={}", key, counter, counter == 0);
    return counter == 0;
}

void NextRoomDialogShowController::ShowUpsellFromBanner() {
    logger.Info("ShowUpsellFromBanner: room={}, productId={}", currentViewData.room,
                currentViewData.productView.id);
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::Banner);
    // No seconds are handed over here, as the banner is not bound to the half hour.
    DialogManager::Instance->ShowNextRoomDialog(currentViewData, {});
}
