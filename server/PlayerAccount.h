#pragma once
#include "engine/scene/Fields.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// As much of a player's text as games show, and no broken letters.
std::string ShownText(std::string_view text);

// How many matches a player has won in a room, for the ring that it gives.
struct RingProgress {
    std::string id;
    int gamesWon = 0;

    bool IsWon() const;

    void Fields(FieldList& f);
};

// What a player has done on one day.
struct PlayerDay {
    std::int64_t day = 0; // since 1970, UTC
    int rounds = 0;
    int wins = 0;
    int losses = 0;
    int forfeits = 0;
    std::int64_t chipsWon = 0;

    void Fields(FieldList& f);
};

// How much he has had for one reason, where that has its bounds.
struct ClaimTotal {
    std::string reason;   // and what: "spinwheel/dominoChips"
    std::int64_t day = 0; // since 1970, UTC
    std::int64_t amount = 0;

    void Fields(FieldList& f);
};

// A player as the server knows him: who he is, what he owns, how far he has come.
struct PlayerAccount {
    std::string id;
    std::string key;                  // friends challenge him by it
    std::vector<std::string> signIns; // what is kept of his tokens, one for each device
    std::vector<std::string> logins;  // his accounts elsewhere: "facebook/ID" and the like
    std::string facebookId;           // by which his friends find him

    std::string firstName;
    std::string lastName;
    std::string country; // two letters

    std::int64_t chips = 250; // what a new player begins with
    std::int64_t goldBones = 5;
    std::int64_t tokens = 1;
    std::int64_t xp = 0;
    std::vector<ClaimTotal> claims;
    std::vector<std::string> paidClaims; // the latest ids of those that his game repeats until they are paid
    std::vector<std::string> usedBonuses;
    std::int64_t chipsCollectedAt = 0; // seconds since 1970, for the free ones of each hour
    std::int64_t freeTokenUsedAt = 0;
    std::int64_t refund = 0;              // what he may get back of the match that he lost last
    std::int64_t localMatchesEndedAt = 0; // at the earliest, if he has played them one after the other
    // The same of the videos that were paid. It begins with the account, or is long ago for one from before.
    std::int64_t videosEndedAt = 0;
    // The tokens that he has spent and the matches that he has won, less the prizes of small games. Accounts
    // from before they were counted may wait for one or two.
    std::int64_t smallGames = 2;

    int wins = 0;
    int losses = 0;
    int forfeits = 0;
    PlayerDay lastDay;        // on which he has played
    PlayerDay lastLeadersDay; // the same, by the days of the leaderboards
    bool hasMissions = false; // his game tells him of those of the day
    std::vector<RingProgress> rings;
    std::string activeRing;

    std::string avatar;
    std::vector<std::string> avatars;
    std::string tileSkin = "57358d5dd33b868bc1134658";
    std::vector<std::string> tileSkins = {"57358d5dd33b868bc1134658"};
    std::vector<std::string> chatPacks = {"table-talk"};

    bool isTutorialPassed = false;
    std::vector<std::string> tutorialsPassed; // "allfive", "draw", "block"
    bool hasRatedUs = false;
    bool hasApology = false; // it is given once

    std::string roomId;     // of the table or tournament in which he has a seat
    std::string templateId; // of the room that he chose last

    int Level() const;
    int Games() const { return wins + losses + forfeits; }

    // What he has of a currency, by the name that games call it: "dominoChips", "goldBones", "token" or "xp".
    // Null for another one.
    std::int64_t* Purse(std::string_view currency);
    // Takes away if the amount is below 0, at most what is there.
    void Credit(std::string_view currency, std::int64_t amount);

    // Nothing of today if there is none yet.
    ClaimTotal& TotalOf(std::string_view reason);

    std::int64_t SecondsUntilFreeChips() const;
    // One a day.
    bool HasFreeToken() const;

    // Empty on a new day.
    PlayerDay Today() const;
    PlayerDay TodayAmongLeaders() const;

    void Fields(FieldList& f);
};
