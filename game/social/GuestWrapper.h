#pragma once
#include "game/social/SocialWrapperBase.h"

// Plays without an account: the server knows only this phone.
class GuestWrapper : public SocialWrapperBase {
public:
    static std::string StoredUser();
    static void StoreUser(std::string_view user, std::string_view name);
    static void ClearStoredUser();

    std::string_view NetworkId() const override { return "guest"; }
    bool IsAvailable() const override { return true; }
};
