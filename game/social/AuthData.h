#pragma once
#include <string>
#include <string_view>

// What the server is told at a sign-in. It lasts from the registration screen to the end of the process.
struct AuthData {
    static constexpr std::string_view GuestDefaultUsername = "Guest";

    static AuthData I;

    std::string token;       // of the account that the player had until now
    std::string queryParams; // what a provider adds, as it goes into the address
    std::string avatarId;
    std::string userName;
    std::string flow;
    std::string mainscreenFlow;

    bool IsGuestDefaultUsername() const { return userName == GuestDefaultUsername; }
    void ResetUsername() { userName.clear(); }
};

class AuthDataExtension {
public:
    // "?token=...&userName=...", without what is empty.
    static std::string ToUrl(const AuthData& data);
};
