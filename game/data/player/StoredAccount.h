#pragma once
#include <string>
#include <string_view>

// What this device keeps of the player's account: the one that he is signed in with, and a guest's, to which
// nobody else has a way. Tokens and keys are enciphered.
class StoredAccount {
public:
    static std::string GetToken();
    static std::string GetUserId();
    static std::string GetUserKey();
    static void SaveInternal(std::string_view userKey, std::string_view userId, std::string_view token);
    static void DeleteInternal();

    // The ways to sign in that he has used, such as "fb". The mark is what he is known by there.
    static bool HasSignedInWith(std::string_view networkId);
    static void SetSignedInWith(std::string_view networkId, std::string_view mark = "ok");
    static void ForgetSignedInWith(std::string_view networkId);

    struct Guest {
        std::string token = {};
        std::string name = {};
        std::string userId = {};
        std::string userKey = {};
    };

    static Guest Stored();
    static std::string StoredUser();
    static std::string GetStoredUserName();
    static void SetStoredUserName(std::string_view name);
    static void Store(const Guest& guest);
    static void ClearStoredUser();
    // Whether the account that this phone is signed in with is the guest's.
    static bool IsPresentUser();

    // Nothing that this phone keeps of the account is left, and all that it keeps for others: a guest's way
    // back, what the server owes them, and the level up to which each has had his gifts.
    static void Wipe(std::string_view account);
};
