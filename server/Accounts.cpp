/*
 * Holds the players' accounts in memory, with a JSON copy of them in the store. The constructor
 * reads that copy and rebuilds two indexes, from sign-in fingerprint and from login to account id,
 * which are not stored themselves. The lists in an account and these indexes therefore have to
 * change together. SignIn and AddLogin save the account themselves; any other change reaches the
 * store with the next Save.
 */
#include "server/Accounts.h"

#include "engine/text/Json.h"
#include "engine/text/Utf8.h"
#include "server/GameRooms.h"
#include "server/Secret.h"
#include "server/ServerTime.h"

#include <algorithm>

namespace {

constexpr std::size_t mostDevices = 8; // the oldest one has to sign in again

}

Accounts::Accounts(StoredValues& kept) : kept(kept) {
    for (const auto& [id, value] : kept.All()) {
        PlayerAccount& account = accounts[id];
        Json::Read(Utf8::Mend(std::get<std::string>(value)), account); // old ones may hold broken letters
        for (const std::string& signIn : account.signIns) idsBySignIn[signIn] = id;
        for (const std::string& login : account.logins) idsByLogin[login] = id;
    }
}

PlayerAccount& Accounts::Register() {
    std::string id = Secret::New();
    // The map copies the id as its key, so it may move into the account only after this.
    PlayerAccount& account = accounts[id];
    account.id = std::move(id);
    account.key = Secret::New();
    account.templateId = GameRoom::ofNewPlayers;
    account.smallGames = 0;
    account.videosEndedAt = ServerTime::Seconds();
    return account;
}

void Accounts::Replace(const std::string& id) {
    accounts.try_emplace(id).first->second.id = id;
}

void Accounts::Save(const PlayerAccount& account) {
    kept.Set(account.id, Json::Write(account));
}

// The account has to be one from this map, as erasing what is not found is undefined. It goes
// last, because its lists lead to the index entries, and the reference is dead afterwards.
void Accounts::Delete(const PlayerAccount& account) {
    for (const std::string& signIn : account.signIns) idsBySignIn.erase(signIn);
    for (const std::string& login : account.logins) idsByLogin.erase(login);
    kept.Remove(account.id);
    accounts.erase(accounts.find(account.id));
}

PlayerAccount* Accounts::Find(std::string_view id) {
    const auto found = accounts.find(id);
    return found == accounts.end() ? nullptr : &found->second;
}

PlayerAccount* Accounts::FindByToken(std::string_view token) {
    const auto id = idsBySignIn.find(Secret::FingerprintOf(token));
    return id == idsBySignIn.end() ? nullptr : Find(id->second);
}

PlayerAccount* Accounts::FindByLogin(const std::string& login) {
    const auto id = idsByLogin.find(login);
    return id == idsByLogin.end() ? nullptr : Find(id->second);
}

std::string Accounts::SignIn(PlayerAccount& account) {
    std::string token = Secret::New();
    account.signIns.push_back(Secret::FingerprintOf(token));
    idsBySignIn[account.signIns.back()] = account.id;
    // A ninth device makes the list nine long, so the front one goes. The index entry is erased
    // first, while the string that names it still exists.
    if (account.signIns.size() > mostDevices) {
        idsBySignIn.erase(account.signIns.front());
        account.signIns.erase(account.signIns.begin());
    }
    Save(account);
    return token;
}

void Accounts::AddLogin(PlayerAccount& account, std::string_view login) {
    constexpr std::string_view facebook = "facebook/";
    account.logins.emplace_back(login);
    idsByLogin[account.logins.back()] = account.id;
    // "facebook/42" gives the id "42"; other logins leave it as it is.
    if (login.starts_with(facebook)) account.facebookId = login.substr(facebook.size());
    Save(account);
}
