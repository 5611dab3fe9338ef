#include "server/Claims.h"

#include "server/GameRooms.h"
#include "server/RequestBody.h"
#include "server/ServerTime.h"
#include "server/Shop.h"

#include <algorithm>
#include <fmt/format.h>

namespace {

constexpr std::int64_t claimsOfDay = 20; // of the highest amount

// The most chips that one claim can bring.
struct Reason {
    std::string_view name;
    std::int64_t chips;
};
constexpr Reason reasons[] = {
    {"ad", 10'000},
    {"spinwheel", 25'000},
    {"premiumSpin", 100'000},
    {"hilo", 25'000},
    {"scratcher", 25'000},
    {"beforeMatchmakingSpinwheel", 25'000},
    {"freeChipsRouletteView", 25'000},
    {"onlineGame", 5'000},
    {"offlineGame", 10'000},
    {"store", 1'000'000},
    {"debug", 1'000'000},
};
struct OtherMost {
    std::string_view currency;
    std::int64_t amount;
};
constexpr OtherMost otherMost[] = {{"goldBones", 100}, {"token", 20}, {"xp", 1'000}};

// In one claim, and altogether: in a day, or ever if there is no day.
struct Bounds {
    std::int64_t atOnce;
    std::int64_t inAll;
    std::int64_t day;
};

Bounds Daily(std::int64_t atOnce) {
    return {atOnce, atOnce * claimsOfDay, ServerTime::Day()};
}

// For each level that he has reached.
Bounds OfLevels(const PlayerAccount& account, std::string_view currency) {
    constexpr std::int64_t goldBones = 3;
    const std::int64_t level = account.Level();
    if (currency != "dominoChips") return {goldBones, goldBones * (level - 1), 0};
    std::int64_t all = 0;
    for (std::int64_t reached = 2; reached <= level; ++reached) all += reached * 250 + 250;
    return {level * 250 + 250, all, 0};
}

Bounds Find(const PlayerAccount& account, std::string_view currency, std::string_view reason) {
    constexpr std::int64_t tutorialChips = 2'000;
    if (reason == "newLevel") return OfLevels(account, currency);
    if (reason == "tutorial") return {tutorialChips, tutorialChips, 0};
    if (reason == "matchResultRefund") {
        const GameRoom* room = GameRoom::Find(account.templateId);
        return Daily(room ? room->wager : 0);
    }
    const auto known = std::ranges::find(reasons, reason, &Reason::name);
    if (known == std::end(reasons)) throw Refusal(fmt::format("there is no reason \"{}\"", reason));
    const auto other = std::ranges::find(otherMost, currency, &OtherMost::currency);
    return Daily(other == std::end(otherMost) ? known->chips : other->amount);
}

ClaimTotal& TotalOf(PlayerAccount& account, const std::string& reason, std::int64_t day) {
    std::erase_if(account.claims,
                  [](const ClaimTotal& claim) { return claim.day != 0 && claim.day != ServerTime::Day(); });
    const auto total = std::ranges::find(account.claims, reason, &ClaimTotal::reason);
    return total == account.claims.end() ? account.claims.emplace_back(reason, day) : *total;
}

}

void Claims::Take(PlayerAccount& account, std::string_view type, std::int64_t amount,
                  std::string_view reason) {
    if (Shop::IsGoods(type)) {
        const Bounds bounds = Find(account, "token", reason);
        ClaimTotal& total = TotalOf(account, fmt::format("{}/{}", reason, type), bounds.day);
        if (total.amount++ < bounds.inAll) Shop::GiveNext(account, type);
        return;
    }
    if (!account.Purse(type)) throw Refusal(fmt::format("there is no currency \"{}\"", type));
    const Bounds bounds = Find(account, type, reason);
    if (amount < 0 && reason != "offlineGame") throw Refusal("only matches without the server lose chips");
    if (amount < 0) return account.Credit(type, amount);
    ClaimTotal& total = TotalOf(account, fmt::format("{}/{}", reason, type), bounds.day);
    const std::int64_t given =
        std::max<std::int64_t>(0, std::min({amount, bounds.atOnce, bounds.inAll - total.amount}));
    total.amount += given;
    account.Credit(type, given);
}
