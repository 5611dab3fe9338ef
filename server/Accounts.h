#pragma once
#include "engine/scene/Event.h"
#include "engine/store/StoredValues.h"
#include "server/PlayerAccount.h"

#include <map>
#include <string>
#include <string_view>
#include <unordered_map>

// All real players: those of the bots are in ServerBots. An account stays where it is as long as it exists.
class Accounts {
public:
    explicit Accounts(StoredValues& kept);

    // With a new id and key. Kept with the first Save.
    PlayerAccount& Register();
    // An empty one if his was lost, so that the others at his table can play on. Nobody can sign in to it.
    void Replace(const std::string& id);
    void Save(const PlayerAccount& account);
    // A match or a tournament has ended for him, perhaps without him.
    Event<const PlayerAccount&> OnSettled;
    void Delete(const PlayerAccount& account);

    // Null if there is none.
    PlayerAccount* Find(std::string_view id);
    PlayerAccount* FindByToken(std::string_view token);
    PlayerAccount* FindByLogin(const std::string& login);

    // A token for one more device. Only a fingerprint of it is kept.
    std::string SignIn(PlayerAccount& account);
    // "facebook/ID" and the like, with which he may sign in from now on.
    void AddLogin(PlayerAccount& account, std::string_view login);

    const std::map<std::string, PlayerAccount, std::less<>>& All() const { return accounts; }

private:
    StoredValues& kept;
    std::map<std::string, PlayerAccount, std::less<>> accounts;
    std::unordered_map<std::string, std::string> idsBySignIn;
    std::unordered_map<std::string, std::string> idsByLogin;
};
