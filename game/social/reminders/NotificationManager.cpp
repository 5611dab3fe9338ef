/*
 * Passes what happens in the game and on the phone to the engage chain, and the notes that come
 * out of it to the handler with its processors. Created builds the helpers, loads their state and
 * then listens for sign-in, profile and received notes. Game events go through Tell, which saves
 * the chain after each of them. Triggered notes return through HandleTriggeredNotification, often
 * while Tell is still running.
 */
#include "game/social/reminders/NotificationManager.h"

#include "engine/text/Log.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/social/reminders/notes/LocalNotifications.h"
#include "game/social/signin/SocialWrapperBase.h"

#include <algorithm>

namespace {

constexpr std::string_view freeChipsKey = "freeChipsNotification";
constexpr std::string_view freeSpinKey = "freeSpinNotification";

}

void NotificationManager::Created() {
    // The first one stays the instance that the static calls reach.
    if (!Instance) Instance = this;
    engageNotificationHelper = std::make_unique<EngageNotificationHelper>(engagers, templateSettings);
    engageNotificationHelper->OnTriggered.Add(this, &NotificationManager::HandleTriggeredNotification);
    reminderNotificationHelper = std::make_unique<ReminderNotificationHelper>(reminders);
    // Comes after both helpers are made and before the events are added: a sign-in must find the
    // stored chain, or Schedule would start a new one.
    Load();
    handler->SetMultiProcessingEnabled(allowMultipleProcessors);
    for (const Ref<ScriptableProcessor>& processor : processors) {
        handler->Register(*processor);
        processor->Resume();
    }
    SocialWrapperBase::OnAuth.AddForNow(this, &NotificationManager::OnSignIn);
    if (const Ref<NetworkService> network = Services::Get<NetworkService>())
        network->OnProfileUpdated.AddForNow(this, &NotificationManager::OnProfileUpdatedHandler);
    LocalNotifications::OnNotificationReceived.AddForNow(this,
                                                         &NotificationManager::OnNotificationReceivedHandler);
}

void NotificationManager::Load() {
    freeChipsId = NotificationIdHelper::LoadPref(freeChipsKey);
    freeSpinId = NotificationIdHelper::LoadPref(freeSpinKey);
    reminderNotificationHelper->Load();
    engageNotificationHelper->Load();
}

void NotificationManager::Save() const {
    if (freeChipsId.IsValid()) NotificationIdHelper::SavePref(freeChipsKey, freeChipsId);
    if (freeSpinId.IsValid()) NotificationIdHelper::SavePref(freeSpinKey, freeSpinId);
    reminderNotificationHelper->Save();
    SaveChain();
}

void NotificationManager::SaveChain() const {
    engageNotificationHelper->Save([this](const INotification& notification) {
        // One processor that still waits for the player is enough to keep a note from being stored
        // as delivered.
        return std::ranges::any_of(processors, [&](const Ref<ScriptableProcessor>& processor) {
            return processor->HasToBeTaken(notification);
        });
    });
}

// --- The engage chain

void NotificationManager::Tell(void (EngageNotificationHelper::*event)()) {
    (*engageNotificationHelper.*event)();
    // Saved at once, since a phone may end a game in the background without telling it.
    SaveChain();
}

void NotificationManager::OnSignIn(bool isSignedIn) {
    // A new user may sign in more than once; Schedule does nothing when the chain is already
    // scheduled.
    if (isSignedIn && Services::Get<IDataService>()->User().isNewUser) ScheduleEngageNotifications();
}
void NotificationManager::ScheduleEngageNotifications() {
    Tell(&EngageNotificationHelper::Schedule);
}

void NotificationManager::OnMatchEnd() {
    if (Instance) Instance->Tell(&EngageNotificationHelper::OnMatchEnd);
}
void NotificationManager::OnClaimRemoteReward() {
    if (Instance) Instance->Tell(&EngageNotificationHelper::OnCheckChainedNotification);
}

// Who starts the game comes back as well as who brings it to the front. If it was ended during a match, he
// goes on with that first.
void NotificationManager::OnProfileUpdatedHandler() {
    // During a match hasComeBack stays false, so a later profile update, with no room left, tries
    // again. After that, updates do nothing for the rest of the run.
    if (hasComeBack || !Services::Get<IDataService>()->User().roomId.empty()) return;
    hasComeBack = true;
    Tell(&EngageNotificationHelper::CheckAndTriggerMissedEngagers);
}
void NotificationManager::Paused(bool isPaused) {
    // Coming back from a pause always checks the chain, whatever hasComeBack says.
    Tell(isPaused ? &EngageNotificationHelper::OnLoseFocus
                  : &EngageNotificationHelper::CheckAndTriggerMissedEngagers);
}
void NotificationManager::FocusChanged(bool hasFocus) {
    // Getting the focus does nothing here; the end of a pause does that. If leaving is reported
    // both as a pause and as lost focus, the same engager is made due again and its note replaced,
    // not doubled.
    if (!hasFocus) Tell(&EngageNotificationHelper::OnLoseFocus);
}
void NotificationManager::Quitting() {
    Tell(&EngageNotificationHelper::OnLoseFocus);
}

void NotificationManager::OnRemoteConfigUpdateHandler() {
    const auto& settings = Services::Get<IDataService>()->RemoteConfig().NotificationSettings;
    // An empty list would clear the chain, so it counts as no settings at all.
    if (settings.empty()) return;
    Log::Info("[NotificationManager] - Remote config updated!");
    engageNotificationHelper->UpdateNotificationSettings(settings);
    SaveChain();
}

// --- Notes

void NotificationManager::HandleTriggeredNotification(const ILocalNotification& notification) {
    // Handled before saving, because SaveChain asks the processors what has still to be taken.
    handler->Handle(notification);
    SaveChain();
}

void NotificationManager::OnNotificationReceivedHandler(const ILocalNotification& notification) {
    const NotificationId id = notification.Settings()->NotificationId();
    // OnReceived delivers the earlier engagers first, so their notes reach the handler before this
    // one. If it returns false, the note is not handled, but it is still taken off the phone's
    // display below.
    if (engageNotificationHelper->OnReceived(id)) handler->Handle(notification);
    LocalNotifications::CancelDisplayed(id);
    SaveChain();
}

void NotificationManager::ScheduleReminders() {
    reminderNotificationHelper->Schedule();
    // Saved right away, not only when the component is disabled.
    reminderNotificationHelper->Save();
}

NotificationId NotificationManager::Schedule(const ILocalNotification& notification) {
    return LocalNotifications::Schedule(LocalNotification::Localized(notification));
}

void NotificationManager::Cancel(const NotificationId& id) {
    if (!id.IsValid()) return;
    LocalNotifications::CancelScheduled(id);
    // Goes by pointer, so that the members themselves are invalidated; an id that is neither of
    // them is only cancelled.
    for (NotificationId* free : {&freeChipsId, &freeSpinId}) {
        if (free->Equals(id)) free->Invalidate();
    }
}

void NotificationManager::Fields(FieldList& f) {
    f("processors", processors);
    f("allowMultipleProcessors", allowMultipleProcessors);
    f("engagers", engagers);
    f("templateSettings", templateSettings);
    f("reminders", reminders);
    f.Action("OnRemoteConfigUpdateHandler", &NotificationManager::OnRemoteConfigUpdateHandler);
    f.Action("ScheduleEngageNotifications", &NotificationManager::ScheduleEngageNotifications);
    f.Action("ScheduleReminders", &NotificationManager::ScheduleReminders);
}
