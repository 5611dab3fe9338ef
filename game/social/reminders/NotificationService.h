#pragma once
#include "engine/scene/Host.h"
#include "engine/services/IPhoneNotifications.h"

#include <string>
#include <string_view>

class LocalizationService;

// The notes by which the phone reminds players of the game.
class NotificationService : public Host {
public:
    NotificationService();

    // --- For new players

    void RequestNotificationPermissions();
    // Call him back after some days, and again after a month.
    void ScheduleReminders(const LocalizationService& localizationService);
    // As soon as he has answered.
    void SendPushPermissionStatusToAnalytics();
    void CheckNotifications(); // for the log

    // Tell of the free chips and of the free spin in one or two days, not on the same one.
    void ScheduleFreeChips(const LocalizationService& localizationService);
    void ScheduleFreeSpin(const LocalizationService& localizationService);

private:
    void ScheduleNotification(std::string_view id, const std::string& title, const std::string& body,
                              int days);
    void OnNotificationReceivedHandler(const PhoneNotification& notification);
};
