#pragma once
#include "engine/scene/Fields.h"
#include "game/data/player/RingServerData.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// How many matches a player has played.
struct GamesInfo {
    int wins = 0;
    int losses = 0;
    int forfeits = 0;
    int total = 0;

    void Fields(FieldList& f);
};

// An avatar that a player owns. His own picture has the id "own".
struct PlayerAvatarsData {
    std::string _id;
    std::string url;
    bool isActive = false;

    void Fields(FieldList& f);
};

// An account as the game server describes it: the player's own, or another's, which has no user key.
struct ProfileInfoServer {
    std::string token;
    std::string userId;
    std::string userKey;
    bool isBoneDrawAllowed = false;
    std::string firstName;
    std::string lastName;
    std::uint64_t dominoChipsAmount = 0;
    int goldBonesAmount = 0;
    GamesInfo gamesAmount;
    int level = 0;
    int xpAmount = 0;
    std::vector<PlayerAvatarsData> avatars;
    float nextCollectNowIn = 0; // seconds
    std::string avatarUrl;
    std::vector<RingServerData> rings;
    RingServerData activeCharm;
    std::string activeBone;
    std::vector<std::string> chatpacks;
    std::vector<std::string> bones;
    int tokens = 0;
    bool rateUs = false;
    bool freeToken = false;
    std::string country;
    int discountAmount = 0;
    int itemsAmount = 0;
    std::string version;
    float starterPack = 0;
    bool isTutorialPassed = false;
    std::string roomId;
    int tableIndex = 0;
    std::string templateId;
    bool noAds = false;
    bool hideBannerAds = false;
    bool isGotApologizesTokens2022 = false;
    std::int64_t lastFreeTokenIssuedAt = 0; // seconds since 1970, UTC
    std::vector<std::string> tutorialsPassed;
    bool vip = false;

    // None if the text is no JSON object, or has a member that cannot be.
    static std::optional<ProfileInfoServer> Create(std::string_view response);

    // Which number is negative that never can be, asked before anything of it is taken over. Empty if none.
    std::string_view FindFault() const;

    void Fields(FieldList& f);
};
