#pragma once
#include <cstddef>
#include <string>
#include <string_view>

// What the server is told at a sign-in. It lasts from the registration screen to the end of the process.
struct AuthData {
    static constexpr std::string_view GuestDefaultUsername = "Guest";
    static constexpr std::size_t maxUsernameLength = 60;

    static AuthData I;

    std::string token;       // of the account that the player had until now
    std::string queryParams; // what a provider adds, as it goes into the address
    std::string avatarId;
    std::string userName;
    std::string flow;
    std::string mainscreenFlow;

    bool IsGuestDefaultUsername() const { return userName == GuestDefaultUsername; }
    void ResetUsername() { userName.clear(); }
    static bool ValidateUsername(std::string_view value);
};

class AuthDataExtension {
public:
    // "?token=...&userName=...", without what is empty.
    static std::string ToUrl(const AuthData& data);
};
