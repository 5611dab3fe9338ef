#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Event.h"

#include <cstdint>
#include <string>
#include <vector>

struct PhoneNotification {
    std::string id; // a later one with the same id takes its place
    std::string title;
    std::string body;
    float seconds = 0;            // from now on
    bool hasLaunchedGame = false; // when it was received: the player has come through it
};

// Notes that the phone shows by itself when their time has come, whether the game runs or not.
class IPhoneNotifications {
public:
    enum class Permission : std::uint8_t { NotDetermined, Denied, Authorized, Provisional };
    struct State {
        bool IsAuthorized = false;
        bool IsAvailable = false;
        bool IsInitializedAndAuthorized = false;
        bool IsPermissionAvailable = false;
        bool IsRegisteredForPushNotifications = false;
    };

    virtual ~IPhoneNotifications() = default;

    virtual AsyncResult<Permission> AskPermission() = 0;
    virtual Permission PresentPermission() const = 0;
    virtual State PresentState() const = 0;

    // The reason if the phone does not take it, else empty.
    virtual AsyncResult<std::string> Schedule(const PhoneNotification& notification) = 0;
    virtual AsyncResult<std::vector<PhoneNotification>> Scheduled() = 0;

    Event<const PhoneNotification&> OnReceived;
};
