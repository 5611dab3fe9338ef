/*
 * Keeps the sign-in data in two stores: tokens and user keys in Secrets, ids, names and sign-in
 * marks in Preferences. The signed-in account and the guest have separate keys, so deleting one
 * leaves the other. Nothing is held in memory; each call goes to the stores. Wipe has no list of
 * what belongs to an account and judges by the form of keys and texts, so new keys must follow the
 * same patterns.
 */
#include "game/data/player/StoredAccount.h"

#include "engine/store/Preferences.h"
#include "engine/store/Secrets.h"
#include "engine/text/Json.h"

#include <algorithm>

namespace {

constexpr std::string_view tokenKey = "token";
constexpr std::string_view userIdKey = "userId";
constexpr std::string_view userKeyKey = "userKey";

constexpr std::string_view guestNameKey = "Guest_name";
constexpr std::string_view guestTokenKey = "Guest_user";
constexpr std::string_view guestUserIdKey = "Guest_userId";
constexpr std::string_view guestUserKeyKey = "Guest_userKey";
// Wipe spares only the guest keys listed here. One left out would be lost when another account is
// wiped.
constexpr std::string_view guestKeys[] = {guestNameKey, guestTokenKey, guestUserIdKey, guestUserKeyKey};

// "fb" gives "fb_userId". A network called "Guest" would share the guest's own id key.
std::string MarkKey(std::string_view networkId) {
    return std::string(networkId) + "_userId";
}

bool IsOfGuest(std::string_view key) {
    return std::ranges::find(guestKeys, key) != std::end(guestKeys);
}

// What is kept for each account has its id behind a slash, as "oldLevel/ana".
bool IsOfOther(std::string_view key, std::string_view account) {
    // A key without a slash belongs to no other account, so Wipe does not spare it. When "ana" is
    // wiped, "oldLevel/bob" is spared and "oldLevel/ana" is not.
    const std::size_t slash = key.find('/');
    return slash != key.npos && key.substr(slash + 1) != account;
}

// Lists for several accounts tell with each entry whose it is, as those of unpaid claims do. Nothing is left
// of any other text.
std::string EntriesOfOthers(const std::string& text, std::string_view account) {
    if (!text.starts_with('[')) return {};
    const Json all = Json::Parse(text);
    Json others;
    for (const Json& entry : all.Elements()) {
        // The owner is "account", or "userId" where that is missing. An entry with neither is
        // dropped along with those of the wiped account.
        const std::string owner = entry["account"].Text(entry["userId"].Text());
        if (!owner.empty() && owner != account) others.Add(entry);
    }
    return others.Print();
}

}

std::string StoredAccount::GetToken() {
    return Secrets::Text(tokenKey);
}

std::string StoredAccount::GetUserId() {
    return Preferences::Text(userIdKey);
}

std::string StoredAccount::GetUserKey() {
    return Secrets::Text(userKeyKey);
}

// All three are plain text, so a swapped argument would still compile: the key comes first and the
// token last.
void StoredAccount::SaveInternal(std::string_view userKey, std::string_view userId, std::string_view token) {
    Secrets::SetText(userKeyKey, userKey);
    Preferences::SetText(userIdKey, userId);
    Secrets::SetText(tokenKey, token);
}

void StoredAccount::DeleteInternal() {
    Preferences::Remove(userIdKey);
    Secrets::Remove(userKeyKey);
    Secrets::Remove(tokenKey);
}

bool StoredAccount::HasSignedInWith(std::string_view networkId) {
    return Preferences::Has(MarkKey(networkId));
}

void StoredAccount::SetSignedInWith(std::string_view networkId, std::string_view mark) {
    Preferences::SetText(MarkKey(networkId), mark);
}

void StoredAccount::ForgetSignedInWith(std::string_view networkId) {
    Preferences::Remove(MarkKey(networkId));
}

// --- A guest

StoredAccount::Guest StoredAccount::Stored() {
    // The values go by position and must follow the order of Guest's members.
    return {StoredUser(), GetStoredUserName(), Preferences::Text(guestUserIdKey),
            Secrets::Text(guestUserKeyKey)};
}

std::string StoredAccount::StoredUser() {
    return Secrets::Text(guestTokenKey);
}

std::string StoredAccount::GetStoredUserName() {
    return Preferences::Text(guestNameKey);
}

void StoredAccount::SetStoredUserName(std::string_view name) {
    Preferences::SetText(guestNameKey, name);
}

void StoredAccount::Store(const Guest& guest) {
    Secrets::SetText(guestTokenKey, guest.token);
    Preferences::SetText(guestNameKey, guest.name);
    Preferences::SetText(guestUserIdKey, guest.userId);
    Secrets::SetText(guestUserKeyKey, guest.userKey);
}

void StoredAccount::ClearStoredUser() {
    Secrets::Remove(guestTokenKey);
    Preferences::Remove(guestNameKey);
    Preferences::Remove(guestUserIdKey);
    Secrets::Remove(guestUserKeyKey);
}

bool StoredAccount::IsPresentUser() {
    const std::string token = GetToken();
    // Without the first test, a phone with neither a sign-in nor a guest would compare two empty
    // texts and say yes.
    return !token.empty() && token == StoredUser();
}

// --- The end of an account

void StoredAccount::Wipe(std::string_view account) {
    // Read before the loops, which may remove the guest's id. A guest who is himself the wiped
    // account, or who has no id, is not spared.
    const std::string guest = Stored().userId;
    const bool isGuestOther = !guest.empty() && guest != account;
    for (const std::string& key : Preferences::Keys()) {
        // Keys of others are skipped whole. The rest are removed or cut down to the entries of
        // others; "userId" has no slash, so the sign-in goes as well.
        if ((isGuestOther && IsOfGuest(key)) || IsOfOther(key, account)) continue;
        const std::string rest = EntriesOfOthers(Preferences::Text(key), account);
        rest.empty() ? Preferences::Remove(key) : Preferences::SetText(key, rest);
    }
    for (const std::string& name : Secrets::Names()) {
        if (!isGuestOther || !IsOfGuest(name)) Secrets::Remove(name);
    }
}
