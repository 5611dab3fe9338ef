#pragma once
#include "engine/scene/Fields.h"

#include <cstdint>
#include <string>
#include <vector>

// One row of the leaderboards.
struct RatingPlayerInfo {
    std::string _id;
    std::string avatarUrl;
    std::string avatarId;
    int level = 0;
    int rank = 0; // 0 for no place
    std::string firstName;
    std::string lastName;
    bool isOnline = false;
    std::string country;
    int wins = 0;
    int winsDaily = 0;
    int losses = 0;
    int lossesDaily = 0;
    int forfeits = 0;
    int forfeitsDaily = 0;
    std::uint64_t dominoChipsAmount = 0;
    std::uint64_t dominoChipsAmountDaily = 0;
    int goldBonesAmount = 0;
    std::string activeBone;
    bool vip = false;

    int TotalGames() const { return wins + losses + forfeits; }
    int TotalGamesDaily() const { return winsDaily + lossesDaily + forfeitsDaily; }
    std::string FullName() const; // "Alexander M." if both names are long
    std::string WinRate() const;  // "66.67%"
    std::string WinRateDaily() const;

    void Fields(FieldList& f);
};

// A page of them as the server sends it.
struct RatingPageServerData {
    int totalPlayers = 0;
    std::vector<RatingPlayerInfo> first;
    std::vector<RatingPlayerInfo> other;

    // Puts the page at the end of the list.
    void Merge(std::vector<RatingPlayerInfo>& list) const;

    void Fields(FieldList& f);
};
