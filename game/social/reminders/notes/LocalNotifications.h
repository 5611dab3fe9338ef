#pragma once
#include "engine/scene/Event.h"
#include "game/social/reminders/notes/ILocalNotification.h"

// Where the game's own notes would go to the phone. It takes none and gives none back: they wait for the
// player in the game, and what a phone does show comes from the NotificationService.
class LocalNotifications {
public:
    static inline Event<const ILocalNotification&> OnNotificationReceived;

    static void Initialize() {}
    static void Release() {}

    // An id that is not valid.
    static NotificationId Schedule(const ILocalNotification&) { return {}; }
    static const ILocalNotification* GetLastNotification() { return nullptr; }
    static bool IsLocal(const NotificationId&) { return false; }

    static void CancelScheduled(const NotificationId&) {}
    static void CancelDisplayed(const NotificationId&) {}
    static void CancelAllScheduled() {}
    static void CancelAllDisplayed() {}
    static void CancelAll() {}
};
