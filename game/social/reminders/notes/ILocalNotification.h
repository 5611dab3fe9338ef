#pragma once
#include "game/social/online/pushes/INotification.h"
#include "game/social/reminders/notes/INotificationSettings.h"

#include <memory>

// A note that the game makes by itself.
class ILocalNotification : public INotification {
public:
    using SharedSettings = std::shared_ptr<INotificationSettings>;

    virtual SharedSettings Settings() const = 0;
    virtual void SetSettings(SharedSettings settings) = 0;
};
