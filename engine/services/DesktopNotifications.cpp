/*
 * Holds notifications in waiting by id, each with the handle of its timer. Schedule starts the
 * timer, and Deliver takes the entry out and raises OnReceived. The permission shapes PresentState
 * but does not hold back scheduling.
 */
#include "engine/services/DesktopNotifications.h"

IPhoneNotifications::State DesktopNotifications::PresentState() const {
    const bool isAuthorized = permission == Permission::Authorized || permission == Permission::Provisional;
    return {.IsAuthorized = isAuthorized,
            .IsAvailable = true,
            .IsInitializedAndAuthorized = isAuthorized,
            .IsPermissionAvailable = permission != Permission::NotDetermined,
            .IsRegisteredForPushNotifications = isAuthorized};
}

AsyncResult<std::string> DesktopNotifications::Schedule(const PhoneNotification& notification) {
    if (scheduleError.empty()) {
        Waiting& place = waiting[notification.id];
        // The same id replaces what waits. If the old timer ran on, Deliver would come a second
        // time and find no entry to extract.
        Stop(place.delivery);
        place = {notification,
                 CallLater(notification.seconds, &DesktopNotifications::Deliver, notification.id)};
    }
    return AnswerLater([error = scheduleError] { return error; });
}

AsyncResult<std::vector<PhoneNotification>> DesktopNotifications::Scheduled() {
    return AnswerLater([this] {
        std::vector<PhoneNotification> scheduled;
        for (const auto& [id, place] : waiting) scheduled.push_back(place.notification);
        return scheduled;
    });
}

void DesktopNotifications::Deliver(const std::string& id) {
    // Taken out before the event, so a handler may schedule the same id again.
    const PhoneNotification notification = waiting.extract(id).mapped().notification;
    OnReceived.Raise(notification);
}
