#pragma once
#include "engine/scene/Event.h"
#include "game/social/online/pushes/INotification.h"

#include <string>

// Hears of the team's messages, and of the token by which they reach this phone.
class IPushNotificationReceiver {
public:
    virtual ~IPushNotificationReceiver() = default;

    Event<const std::string&> OnUserTokenReceived;
    Event<const INotification&> OnNotificationReceived;

    virtual const std::string& GetUserToken() const = 0; // empty until it is known
    virtual void Invoke(const std::string& userToken) = 0;
    virtual void Invoke(const INotification& notification) = 0;
};

class IPushNotificationService {
public:
    virtual ~IPushNotificationService() = default;

    virtual IPushNotificationReceiver& Receiver() = 0;
};
