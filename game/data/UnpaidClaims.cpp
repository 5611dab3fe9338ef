/*
 * Keeps a list of claims as one JSON text in the preferences. Each change reads the whole list,
 * alters that copy and writes it back. An entry without an id is a running sum, to which Earn
 * adds; Ask turns such sums into a claim with an id. Asked then lists the claim for its account
 * until Paid removes it.
 */
#include "game/data/UnpaidClaims.h"

#include "engine/store/Preferences.h"
#include "engine/text/Json.h"

#include <algorithm>
#include <fmt/format.h>
#include <random>
#include <utility>

namespace {

using Claim = UnpaidClaims::Claim;

// Each number is padded to eight hex digits. So the id is never empty, which would mean that
// nobody has asked yet.
std::string NewId() {
    std::random_device chance;
    return fmt::format("{:08x}{:08x}", chance(), chance());
}

// What the account may ask for from now on.
auto IsNewOf(std::string_view account) {
    // The lambda holds only a view of the account, so it must not outlive that text.
    return [=](const Claim& claim) {
        return claim.id.empty() && (claim.account.empty() || claim.account == account);
    };
}

}

void UnpaidClaims::Claim::Fields(FieldList& f) {
    f("id", id);
    f("account", account);
    f("amount", amount);
    f("type", type);
    f("reason", reason);
    f("tokens", tokens);
    f("isHeld", isHeld);
}

std::vector<Claim> UnpaidClaims::Read() const {
    std::vector<Claim> claims;
    Json::Read(Preferences::Text(key), claims);
    return claims;
}

// All at once, so that a kill loses nothing and counts nothing twice.
void UnpaidClaims::Keep(const std::vector<Claim>& claims) const {
    Preferences::SetText(key, Json::Write(claims));
}

void UnpaidClaims::Earn(std::int64_t amount, std::string_view account) {
    if (amount == 0) return;
    std::vector<Claim> claims = Read();
    // Compared exactly, unlike in IsNewOf: what is earned without an account stays a sum of its
    // own, which any account can still take.
    const auto isSame = [=](const Claim& claim) { return claim.id.empty() && claim.account == account; };
    auto sum = std::ranges::find_if(claims, isSame);
    // The insertion may move the whole list, so the iterator has to be taken anew from its result.
    if (sum == claims.end()) sum = claims.insert(sum, {.id = {}, .account = std::string(account)});
    sum->amount += amount;
    Keep(claims);
}

std::int64_t UnpaidClaims::Earned(std::string_view account) const {
    std::int64_t sum = 0;
    for (const Claim& claim : Read()) {
        if (IsNewOf(account)(claim)) sum += claim.amount;
    }
    return sum;
}

// With 30 earned by the account and 20 without one, asking for 50 leaves one claim of 50. Asking
// for 40 drops the other 10, since both sums are erased whatever the amount.
void UnpaidClaims::Ask(std::string_view account, std::int64_t amount) {
    std::vector<Claim> claims = Read();
    if (std::erase_if(claims, IsNewOf(account)) == 0) return;
    if (amount != 0) claims.push_back({.id = NewId(), .account = std::string(account), .amount = amount});
    Keep(claims);
}

// The sums stay as they are. An id that the claim brings along is replaced.
std::string UnpaidClaims::Ask(Claim claim) {
    std::vector<Claim> claims = Read();
    claim.id = NewId();
    claims.push_back(std::move(claim));
    Keep(claims);
    return claims.back().id;
}

// What was won without an account belongs to the first that asks, before the server hears of it.
std::vector<Claim> UnpaidClaims::Asked(std::string_view account) const {
    std::vector<Claim> claims = Read();
    const auto isNobodys = [](const Claim& claim) { return !claim.id.empty() && claim.account.empty(); };
    // Without an account nothing is assigned, and the filter below then lets through the claims
    // that are still nobody's.
    if (!account.empty() && std::ranges::any_of(claims, isNobodys)) {
        for (Claim& claim : claims) {
            if (isNobodys(claim)) claim.account = account;
        }
        Keep(claims);
    }
    // Only the returned copy is filtered. Sums and held claims stay in the preferences.
    std::erase_if(claims, [=](const Claim& claim) {
        return claim.id.empty() || claim.isHeld || claim.account != account;
    });
    return claims;
}

template<class Change>
void UnpaidClaims::Alter(Change change) {
    std::vector<Claim> claims = Read();
    if (claims.empty()) return;
    std::ranges::for_each(claims, change);
    Keep(claims);
}

void UnpaidClaims::Release(std::string_view id) {
    // Only the claim with this id changes, the others keep their flag.
    Alter([=](Claim& claim) { claim.isHeld = claim.isHeld && claim.id != id; });
}

void UnpaidClaims::ReleaseAll() {
    Alter([](Claim& claim) { claim.isHeld = false; });
}

void UnpaidClaims::TokensTaken(std::string_view id) {
    Alter([=](Claim& claim) {
        if (claim.id == id) claim.tokens = 0;
    });
}

// The id must be one that Ask has given out: the sums have an empty one, and would all match that.
bool UnpaidClaims::Paid(std::string_view id) {
    std::vector<Claim> claims = Read();
    if (std::erase_if(claims, [=](const Claim& claim) { return claim.id == id; }) == 0) return false;
    Keep(claims);
    return true;
}
