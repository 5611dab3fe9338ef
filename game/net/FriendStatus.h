/*
 * Holds the friends list as plain records, with Fields naming the members of each.
 */
#pragma once
#include "engine/scene/Fields.h"

#include <cstdint>
#include <string>
#include <vector>

// A friend who also plays, and whether he is there now.
struct FriendStatus {
    std::string facebookId;
    std::string _id;
    bool isOnline = false;
    std::string _key;
    int level = 0;
    std::string country;
    // Needs 64 bits to hold more than about 4.29 billion chips.
    std::uint64_t dominoChipsAmount = 0;
    int goldBonesAmount = 0;
    std::string avatarUrl;
    std::string avatarId;
    std::string lastName;
    std::string firstName;

    void Fields(FieldList& f);
};

// Wraps the list, which sits under the key "data".
struct UserFriendsServerData {
    std::vector<FriendStatus> data;

    void Fields(FieldList& f) { f("data", data); }
};
