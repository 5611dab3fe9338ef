#include "server/Claims.h"

#include "server/RequestBody.h"
#include "server/ServerTime.h"
#include "server/Shop.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

namespace {

constexpr std::int64_t claimsOfDay = 20; // of the highest amount
constexpr std::int64_t tutorialChips = 2'000;
constexpr std::string_view apology = "apologizesPushNotifications";
constexpr std::size_t longestId = 64;
constexpr std::size_t mostPaidIds =
    200; // a game repeats those of which it has not heard, and has few of them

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
    {"tutorial", tutorialChips},
    {apology, 1'000},
    {"store", 0}, // but for the packs
};
// And of all else, whatever the reason.
struct Other {
    std::string_view type;
    std::int64_t most;
};
constexpr Other others[] = {{"goldBones", 100}, {"token", 20}, {"xp", 1'000},
                            {"avatar", 1},      {"bone", 1},   {"chatpack", 1}};

// In one claim, and altogether: in a day, or ever if there is no day.
struct Bounds {
    std::int64_t atOnce;
    std::int64_t inAll;
    std::int64_t day;
};

// For all levels that he has reached: his game may tell him of several at once.
Bounds OfLevels(const PlayerAccount& account, std::string_view type) {
    constexpr std::int64_t goldBones = 3;
    std::int64_t all = 0;
    for (std::int64_t level = 2; level <= account.Level(); ++level) {
        all += type == "dominoChips" ? level * 250 + 250 : goldBones;
    }
    return {all, all, 0};
}

std::int64_t MostAtOnce(std::string_view type, std::string_view reason) {
    const auto known = std::ranges::find(reasons, reason, &Reason::name);
    if (known == std::end(reasons)) throw Refusal("there is no such reason");
    if (reason == "store" && !Shop::IsGoods(type)) return Shop::LargestPack(type);
    return type == "dominoChips" ? known->chips : std::ranges::find(others, type, &Other::type)->most;
}

Bounds Find(const PlayerAccount& account, std::string_view type, std::string_view reason) {
    if (reason == "newLevel") return OfLevels(account, type);
    const std::int64_t atOnce = MostAtOnce(type, reason);
    if (reason == "tutorial") return {atOnce, atOnce, 0};
    const std::int64_t inAll = atOnce * claimsOfDay;
    // Without a connection a game collects what it would else claim match by match.
    return {reason == "offlineGame" ? inAll : atOnce, inAll, ServerTime::Day()};
}

ClaimTotal& TotalOf(PlayerAccount& account, const std::string& reason, std::int64_t day) {
    std::erase_if(account.claims,
                  [](const ClaimTotal& claim) { return claim.day != 0 && claim.day != ServerTime::Day(); });
    const auto total = std::ranges::find(account.claims, reason, &ClaimTotal::reason);
    return total == account.claims.end() ? account.claims.emplace_back(reason, day) : *total;
}

// His game may claim it before the table knows that he has left.
std::int64_t TakeRefund(PlayerAccount& account, std::int64_t amount) {
    if (account.refund == 0 && !account.roomId.empty()) throw Claims::NotToday("his match is not over");
    return std::min(amount, std::exchange(account.refund, 0));
}

// As much of it as he may still have.
std::int64_t Allow(PlayerAccount& account, std::string_view type, std::int64_t amount,
                   std::string_view reason) {
    if (reason == "debug") return amount;
    if (reason == "matchResultRefund" && type == "dominoChips") return TakeRefund(account, amount);
    const Bounds bounds = Find(account, type, reason);
    if (reason == apology && std::exchange(account.hasApology, true)) throw Refusal("he has had it already");
    ClaimTotal& total = TotalOf(account, fmt::format("{}/{}", reason, type), bounds.day);
    const std::int64_t left = std::max<std::int64_t>(0, bounds.inAll - total.amount);
    // His game keeps what is refused, and claims it again on the next day.
    if (reason == "offlineGame" && amount > left && total.amount > 0)
        throw Claims::NotToday("it is too much for today");
    const std::int64_t allowed = std::min({amount, bounds.atOnce, left});
    total.amount += allowed;
    return allowed;
}

void Pay(PlayerAccount& account, std::string_view type, std::int64_t amount, std::string_view reason) {
    const bool isGoods = Shop::IsGoods(type);
    if (!isGoods && !account.Purse(type)) throw Refusal("there is no such thing to win");
    if (amount < 0) {
        if (type != "dominoChips" || reason != "offlineGame") throw Refusal("nothing is lost there");
        return account.Credit(type, amount);
    }
    const std::int64_t given = Allow(account, type, amount, reason);
    if (!isGoods) return account.Credit(type, given);
    if (given > 0) Shop::GiveNext(account, type);
}

// A game repeats what has an id until it hears of it.
template<class Act>
void DoOnce(PlayerAccount& account, const std::string& id, Act act) {
    std::vector<std::string>& done = account.paidClaims;
    if (id.size() > longestId) throw Refusal("it is no id");
    if (std::ranges::find(done, id) != done.end()) return;
    act();
    if (id.empty()) return;
    done.push_back(id);
    if (done.size() > mostPaidIds) done.erase(done.begin());
}

}

void Claims::Take(PlayerAccount& account, std::string_view type, std::int64_t amount, std::string_view reason,
                  const std::string& id) {
    DoOnce(account, id, [&] { Pay(account, type, amount, reason); });
}

void Claims::SpendTokens(PlayerAccount& account, std::int64_t amount, const std::string& id) {
    DoOnce(account, id.empty() ? id : "token " + id, [&] {
        if (amount == 1 && account.HasFreeToken()) {
            account.freeTokenUsedAt = ServerTime::Seconds();
        } else if (account.tokens >= amount) {
            account.Credit("token", -amount);
        } else {
            throw Refusal("he has too few tokens");
        }
    });
}
