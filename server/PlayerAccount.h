#pragma once
#include "engine/scene/Fields.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// How many matches a player has won in a room, for the ring that it gives.
struct RingProgress {
    std::string id;
    int gamesWon = 0;

    void Fields(FieldList& f);
};

// A player as the server knows him: who he is, what he owns, how far he has come.
struct PlayerAccount {
    std::string id;
    std::string key;                  // friends challenge him by it
    std::vector<std::string> signIns; // what is kept of his tokens, one for each device
    std::vector<std::string> logins;  // "facebook/1234": accounts elsewhere that he signs in with

    std::string firstName;
    std::string lastName;
    std::string country; // two letters

    std::int64_t chips = 250; // what a new player begins with
    std::int64_t goldBones = 5;
    std::int64_t tokens = 1;
    std::int64_t xp = 0;

    int wins = 0;
    int losses = 0;
    int forfeits = 0;
    std::vector<RingProgress> rings;
    std::string activeRing;

    std::string avatar;
    std::vector<std::string> avatars;
    std::string tileSkin = "57358d5dd33b868bc1134658";
    std::vector<std::string> tileSkins = {"57358d5dd33b868bc1134658"};
    std::vector<std::string> chatPacks;

    bool isTutorialPassed = false;
    std::vector<std::string> tutorialsPassed; // "allfive", "draw", "block"
    bool hasRatedUs = false;

    std::string roomId;     // of the table at which he sits
    std::string templateId; // of the room that he chose last

    int Level() const;

    void Fields(FieldList& f);
};
