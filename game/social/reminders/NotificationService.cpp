/*
 * Plans the phone's reminders, asks for leave to show them, and reports the outcome to the log and
 * to analytics. Methods that need the phone fetch IPhoneNotifications from Services anew and leave
 * the phone alone when there is none. Whatever has to wait for the phone runs as a routine begun
 * with Start, so the calling method does not wait for the answer. All scheduling goes through
 * ScheduleNotification, which turns days into seconds; it does not look at the permission first.
 */
#include "game/social/reminders/NotificationService.h"

#include "engine/scene/Clock.h"
#include "engine/scene/EnumNames.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/LogProvider.h"
#include "game/services/Services.h"
#include "game/ui/texts/LocalizationService.h"

using Permission = IPhoneNotifications::Permission;

namespace {

// A float holds these products exactly: 30 days are 2592000 seconds, well below the 16777216 up to
// which a float can hold each whole number.
constexpr float secondsOfDay = 24 * 60 * 60;

// What a player is told who has not come back for so many days.
struct Reminder {
    std::string_view id;
    std::string_view body;
    int days;
};
// Days count from the moment of scheduling, not from one reminder to the next. The bodies are text
// keys, looked up in ScheduleReminders.
constexpr Reminder reminders[] = {
    {"3day", "notification_message_01", 3},   {"5day", "notification_message_02", 5},
    {"7day", "notification_message_03", 7},   {"15day", "notification_message_04", 15},
    {"30day", "notification_message_05", 30},
};

const EngineLog& logger = LogProvider::GetLogger("NotificationService");

// Goes by the day of the month on the player's clock, so the 31st and the 1st that follows it are
// both odd.
bool IsOddDay() {
    const std::chrono::year_month_day today(std::chrono::floor<std::chrono::days>(Clock::LocalNow()));
    return static_cast<unsigned>(today.day()) % 2 == 1;
}

std::string_view Name(Permission permission) {
    return EnumNames<Permission>::Of(permission);
}

// The answer is only logged. A status other than Denied or Authorized leaves just the first line.
Routine AskPermission(Ref<IPhoneNotifications> notifications) {
    const Permission permission = co_await notifications->AskPermission();
    logger.Info("RequestPermission. Permission status: {}", Name(permission));
    if (permission == Permission::Denied)
        logger.Info("RequestPermission. User denied notification permissions");
    if (permission == Permission::Authorized)
        logger.Info("RequestPermission. Notifications enabled - ready to schedule");
}

// Polls until the player has decided; while the permission stays NotDetermined, neither event is
// sent. It does not bring up the question itself, that is up to AskPermission.
Routine CountPermission(Ref<IPhoneNotifications> notifications) {
    co_await Until([=] { return notifications->PresentPermission() != Permission::NotDetermined; });
    // The state is read after the wait, so that it reflects the decision. The event follows the
    // push registration, not the permission value that ended the wait.
    notifications->PresentState().IsRegisteredForPushNotifications
        ? AnalyticsManager::PermissionPushAuthorized()
        : AnalyticsManager::PermissionPushDenied();
}

// Takes the notification by value, because the caller's temporary is gone while the routine still
// waits; a reference would dangle. An empty error text means success.
Routine Schedule(Ref<IPhoneNotifications> notifications, PhoneNotification notification) {
    const std::string error = co_await notifications->Schedule(notification);
    if (error.empty()) {
        logger.Info("scheduled [{}] notification: {} - {}", notification.id, notification.title,
                    notification.body);
    } else {
        logger.Info("failed to schedule [{}] notification: {}", notification.body, error);
    }
}

void LogState(const IPhoneNotifications::State& state) {
    logger.Info("CheckNotifications\nIsAuthorized: {}\nIsAvailable: {}\nIsInitializedAndAuthorized: {}\n"
                "IsPermissionAvailable: {}\nIsRegisteredForPushNotifications: {}",
                state.IsAuthorized, state.IsAvailable, state.IsInitializedAndAuthorized,
                state.IsPermissionAvailable, state.IsRegisteredForPushNotifications);
}

void LogPermission(Permission permission) {
    logger.Info("GetSettings. Permission status: {}", Name(permission));
    // NotDetermined counts here as well: until the player has agreed, the log says that nothing
    // will fire.
    if (permission != Permission::Authorized)
        logger.Info("GetSettings. Notifications won't fire - permissions not granted");
}

Routine LogScheduled(Ref<IPhoneNotifications> notifications) {
    std::string scheduled;
    // The separator depends on the text so far, so the first entry gets none. With nothing
    // scheduled, the heading is logged alone.
    for (const PhoneNotification& each : co_await notifications->Scheduled())
        scheduled +=
            fmt::format("{}[{}] {} - {}", scheduled.empty() ? "" : ",\n", each.id, each.title, each.body);
    logger.Info("GetScheduledNotifications. Currently scheduled:\n{}", scheduled);
}

}

NotificationService::NotificationService() {
    logger.Info("initialize notifications");
    const Ref<IPhoneNotifications> notifications = Services::Get<IPhoneNotifications>();
    if (notifications)
        notifications->OnReceived.Add(this, &NotificationService::OnNotificationReceivedHandler);
}

void NotificationService::OnNotificationReceivedHandler(const PhoneNotification& notification) {
    logger.Info("received [{}] notification: {} - {} - {}", notification.id, notification.title,
                notification.body, notification.hasLaunchedGame);
}

// --- New players

void NotificationService::RequestNotificationPermissions() {
    if (const Ref<IPhoneNotifications> notifications = Services::Get<IPhoneNotifications>())
        Start(AskPermission(notifications));
}

// The reminders share the app's name as title and differ in id, body and delay. Their ids are
// fixed, so a second call hands the phone the same ids again.
void NotificationService::ScheduleReminders(const LocalizationService& localizationService) {
    for (const Reminder& reminder : reminders) {
        ScheduleNotification(reminder.id, localizationService.GetString("app_name"),
                             localizationService.GetString(reminder.body), reminder.days);
    }
}

void NotificationService::SendPushPermissionStatusToAnalytics() {
    if (const Ref<IPhoneNotifications> notifications = Services::Get<IPhoneNotifications>())
        Start(CountPermission(notifications));
}

// State and permission are logged at once; the list follows when the phone has delivered it.
void NotificationService::CheckNotifications() {
    const Ref<IPhoneNotifications> notifications = Services::Get<IPhoneNotifications>();
    if (!notifications) return;
    LogState(notifications->PresentState());
    LogPermission(notifications->PresentPermission());
    Start(LogScheduled(notifications));
}

// --- What waits for players

void NotificationService::ScheduleFreeChips(const LocalizationService& localizationService) {
    // Within a month this lands on an odd day: called on the 14th it gives the 15th, called on the
    // 15th it gives the 17th.
    ScheduleNotification("freechips", localizationService.GetString("notification_message_07_title"),
                         localizationService.GetString("notification_message_07_subtitle"),
                         IsOddDay() ? 2 : 1);
}

void NotificationService::ScheduleFreeSpin(const LocalizationService& localizationService) {
    // The delays mirror those of the free chips, so within a month this lands on an even day: the
    // 16th, whether called on the 14th or the 15th. The two thus keep apart even when they are
    // scheduled on neighbouring days. Change both together.
    ScheduleNotification("freespin", localizationService.GetString("notification_message_06_title"),
                         localizationService.GetString("notification_message_06_subtitle"),
                         IsOddDay() ? 1 : 2);
}

void NotificationService::ScheduleNotification(std::string_view id, const std::string& title,
                                               const std::string& body, int days) {
    const Ref<IPhoneNotifications> notifications = Services::Get<IPhoneNotifications>();
    if (!notifications) return;
    const float seconds = static_cast<float>(days) * secondsOfDay;
    // The id is copied into a string of its own, as the view need not outlive this call while the
    // routine may.
    Start(Schedule(notifications, {.id = std::string(id), .title = title, .body = body, .seconds = seconds}));
}
