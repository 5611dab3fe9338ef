/*
 * Passes each note, in the player's language, to LocalNotifications and collects the ids that come
 * back. Cancel works on those ids and then forgets them. Save and Load carry them through the
 * preferences, under keys numbered from 0.
 */
#include "game/social/reminders/ReminderNotificationHelper.h"

#include "game/social/reminders/notes/LocalNotification.h"
#include "game/social/reminders/notes/LocalNotifications.h"

#include <fmt/format.h>

namespace {

std::string KeyOf(std::size_t index) {
    return fmt::format("ln_reminder_{}", index);
}

}

void ReminderNotificationHelper::Schedule() {
    for (const Ref<ScriptableLocalNotification>& notification : notifications)
        ids.push_back(LocalNotifications::Schedule(LocalNotification::Localized(*notification)));
}

void ReminderNotificationHelper::Cancel() {
    for (const NotificationId& id : ids) LocalNotifications::CancelScheduled(id);
    ids.clear();
}

void ReminderNotificationHelper::Save() const {
    for (std::size_t i = 0; i < ids.size(); ++i) {
        if (ids[i].IsValid()) NotificationIdHelper::SavePref(KeyOf(i), ids[i]);
    }
}

void ReminderNotificationHelper::Load() {
    // No count is saved, so the number of notes bounds the search; keys without a valid id are
    // skipped.
    for (std::size_t i = 0; i < notifications.size(); ++i) {
        const NotificationId id = NotificationIdHelper::LoadPref(KeyOf(i));
        if (id.IsValid()) ids.push_back(id);
    }
}
