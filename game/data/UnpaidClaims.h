#pragma once
#include "engine/scene/Fields.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// What the player has earned where the server could not see it: in matches against bots, and by his first
// match. This device keeps it, under a key of the preferences, until the server has paid.
//
// It adds up until the server is asked for it. Then it becomes a claim with an id, which stays the same
// however often it is repeated, and the server pays an id once. Each claim waits for the account that has
// earned it; what was earned without one goes to the first.
class UnpaidClaims {
public:
    struct Claim {
        std::string id; // none yet if nobody has asked for it
        std::string account;
        std::int64_t amount = 0;
        // What it asks for, and why, where not all claims of a list ask for the same.
        std::string type;
        std::string reason;
        int tokens = 0;      // the server has to take so many first
        bool isHeld = false; // the player may still give it up

        void Fields(FieldList& f);
    };

    explicit UnpaidClaims(std::string_view key) : key(key) {}

    void Earn(std::int64_t amount, std::string_view account);
    // What the account has earned since it asked last.
    std::int64_t Earned(std::string_view account) const;

    // The account asks for what it has earned, or for as much of it as it is to get.
    void Ask(std::string_view account) { Ask(account, Earned(account)); }
    void Ask(std::string_view account, std::int64_t amount);
    // What it has earned just now, by itself.
    std::string Ask(Claim claim); // returns its id
    std::vector<Claim> Asked(std::string_view account) const;

    // He can't give it up any more.
    void Release(std::string_view id);
    void ReleaseAll();
    void TokensTaken(std::string_view id);

    // Or given up, or refused for good. False if it was gone before.
    bool Paid(std::string_view id);

private:
    std::vector<Claim> Read() const;
    template<class Change>
    void Alter(Change change);
    void Keep(const std::vector<Claim>& claims) const;

    std::string key;
};
