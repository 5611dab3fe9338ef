/*
 * Listens for the phone's notifications from its construction on, and plans the reminder of the
 * free chips. Where the phone offers no such service, it neither listens nor plans.
 */
#include "game/social/NotificationService.h"

#include "engine/scene/Clock.h"
#include "game/core/Services.h"
#include "game/data/LogProvider.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

constexpr float secondsOfDay = 24 * 60 * 60;

const EngineLog& logger = LogProvider::GetLogger("NotificationService");

unsigned DayOfMonth() {
    // The time is cut down to whole days because a calendar date is made from days. It is local
    // time, so the date changes at the player's own midnight.
    const std::chrono::year_month_day today(std::chrono::floor<std::chrono::days>(Clock::LocalNow()));
    return static_cast<unsigned>(today.day());
}

}

NotificationService::NotificationService() {
    logger.Info("initialize notifications");
    const Ref<IPhoneNotifications> notifications = Services::Get<IPhoneNotifications>();
    if (notifications) notifications->OnReceived.Add(this, &NotificationService::NotificationReceived);
}

void NotificationService::NotificationReceived(const PhoneNotification& notification) {
    logger.Info("notification received: {}", notification.id);
}

void NotificationService::ScheduleFreeChips(const LocalizationService& localizationService) {
    const Ref<IPhoneNotifications> notifications = Services::Get<IPhoneNotifications>();
    if (!notifications) return;
    // Two days on odd dates and one on even dates: both the 5th and the 6th lead to the 7th. From
    // the 31st it is the 2nd of the next month.
    const int days = DayOfMonth() % 2 == 1 ? 2 : 1;
    // The delay is 86400 or 172800 seconds, so the note is due at about the time of day at which
    // this was called.
    notifications->Schedule({.id = "freechips",
                             .title = localizationService.GetString("notification_message_07_title"),
                             .body = localizationService.GetString("notification_message_07_subtitle"),
                             .seconds = days * secondsOfDay});
}
