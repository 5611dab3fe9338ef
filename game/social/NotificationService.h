#pragma once
#include "engine/scene/Host.h"
#include "engine/services/IPhoneNotifications.h"

class LocalizationService;

// The notes by which the phone reminds players of the game.
class NotificationService : public Host {
public:
    NotificationService();

    // Tells of the free chips in one or two days.
    void ScheduleFreeChips(const LocalizationService& localizationService);

private:
    void NotificationReceived(const PhoneNotification& notification);
};
