#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <string>
#include <string_view>

// A way to sign in. It counts as active once the player has signed in with it.
//
// What the server gave at the sign-in is kept on the device, the token and the key enciphered.
class SocialWrapperBase : public Component {
public:
    static inline Event<bool> OnAuth; // whether a sign-in worked
    static inline Event<> OnFailedAuth;

    static std::string GetToken();
    static std::string GetUserId();
    static std::string GetUserKey();
    static void SaveInternal(std::string_view userKey, std::string_view userId, std::string_view token);
    static void DeleteInternal();
    static void SendOnFailedAuth() { OnFailedAuth.Raise(); }

    virtual std::string_view NetworkId() const = 0;
    virtual bool IsAvailable() const { return false; }
    virtual bool IsActive() const;
    virtual void Auth(const Callback<>& after);
    virtual void DeleteData();

    void SetUserIdKey();

private:
    std::string UserIdKey() const;
};
