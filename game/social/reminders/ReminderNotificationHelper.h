#pragma once
#include "game/social/reminders/notes/ScriptableNotification.h"

#include <utility>
#include <vector>

// Notes that the phone is to show some time after the player has left.
class ReminderNotificationHelper {
public:
    using Notifications = std::vector<Ref<ScriptableLocalNotification>>;

    explicit ReminderNotificationHelper(Notifications notifications)
        : notifications(std::move(notifications)) {}

    void Schedule();
    void Cancel();

    void Save() const;
    void Load();

private:
    Notifications notifications;
    std::vector<NotificationId> ids; // as the phone knows them
};
