#pragma once
#include "engine/scene/Component.h"
#include "game/social/online/processors/ScriptableProcessor.h"
#include "game/social/online/pushes/NotificationHandler.h"
#include "game/social/reminders/EngageNotificationHelper.h"
#include "game/social/reminders/ReminderNotificationHelper.h"

#include <memory>
#include <vector>

// The notes that the game itself has for the player: the engage chain, which gives new players a reason to
// come back, and reminders. No phone shows them; its processors act on them while the game runs.
class NotificationManager : public Component {
public:
    static inline Ref<NotificationManager> Instance;

    // These do nothing without an instance.
    static void OnMatchEnd();
    static void OnClaimRemoteReward();

    void ScheduleEngageNotifications(); // happens by itself when a new player signs in
    void ScheduleReminders();
    void OnRemoteConfigUpdateHandler();

    // Of a note's title and body it needs the keys.
    static NotificationId Schedule(const ILocalNotification& notification);
    void Cancel(const NotificationId& id);

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void FocusChanged(bool hasFocus) override;
    void Paused(bool isPaused) override;
    void Quitting() override;
    void Disabled() override { Save(); }

private:
    void Load();
    void Save() const;
    void SaveChain() const;
    void OnSignIn(bool isSignedIn);
    void OnProfileUpdatedHandler();
    void HandleTriggeredNotification(const ILocalNotification& notification);
    void OnNotificationReceivedHandler(const ILocalNotification& notification);
    void Tell(void (EngageNotificationHelper::*event)());

    std::vector<Ref<ScriptableProcessor>> processors;
    bool allowMultipleProcessors = false;
    std::vector<RemoteNotificationSettings> engagers;
    Ref<ScriptableNotificationSettings> templateSettings;
    std::vector<Ref<ScriptableLocalNotification>> reminders;

    const Own<NotificationHandler> handler = Make<NotificationHandler>();
    std::unique_ptr<EngageNotificationHelper> engageNotificationHelper;
    std::unique_ptr<ReminderNotificationHelper> reminderNotificationHelper;
    NotificationId freeChipsId; // what the phone shows when they are ready again
    NotificationId freeSpinId;
    bool hasComeBack = false; // since the game was started
};
