#pragma once
#include "engine/scene/Event.h"
#include "game/data/config/RemoteNotificationSettings.h"
#include "game/social/reminders/notes/LocalNotification.h"
#include "game/social/reminders/notes/ScriptableNotificationSettings.h"

#include <functional>
#include <string>
#include <vector>

// The engage chain: notes that bring a new player back, such as gifts. Each is due some time after his first
// sign-in, or when something happens in the game, and comes once. He finds it when he returns to the game.
//
// The chain belongs to the player for whom it was scheduled: nobody else on this phone gets anything of it.
class EngageNotificationHelper {
public:
    using Settings = std::vector<RemoteNotificationSettings>;

    Event<const ILocalNotification&> OnTriggered;

    EngageNotificationHelper(const Settings& settings, Ref<ScriptableNotificationSettings> templateSettings);

    // Other engagers, which the team has set. They count until the first one was delivered, once after the
    // chain was scheduled, and never in a later run.
    void UpdateNotificationSettings(const Settings& settings);

    bool IsScheduled() const;
    bool IsAnyDelivered() const;
    void Schedule(); // once, for the player who is signed in
    void Cancel();

    // The player is back: he gets all that is due.
    void CheckAndTriggerMissedEngagers();
    // The next engager may wait for one of these. It is due with his return, or at once.
    void OnLoseFocus() { MakeNextDue(&RemoteNotificationSettings::triggerOnLoseFocus); }
    void OnMatchEnd() { MakeNextDue(&RemoteNotificationSettings::triggerAfterFirstMatch); }
    void OnTutorialEnd();
    void OnCheckChainedNotification(); // he has got a reward
    // The phone has shown this one. False if it is not for him; else he also gets those before it.
    bool OnReceived(const NotificationId& id);

    // What he still has to take counts as delivered only in this run: a killed game offers it again.
    void Save(const std::function<bool(const INotification&)>& hasToBeTaken) const;
    void Load();

private:
    struct Engager {
        RemoteNotificationSettings settings;
        LocalNotification notification;
        NotificationId id; // its place in the chain, once that is scheduled
        Clock::Local deliveryTime = Clock::Local::max();
        bool isDelivered = false;
    };

    void ApplySettings(const Settings& settings);
    void HandOver(const Engager& engager, Clock::Ticks interval) const;
    void HandleEngage(Engager& engager);
    bool IsForThisPlayer() const;
    bool IsDue(const Engager& engager) const;
    Engager* MakeNextDue(bool RemoteNotificationSettings::*trigger);

    std::vector<Engager> engagers;
    Ref<ScriptableNotificationSettings> templateSettings;
    std::string player; // a digest of his account's id
    bool canOverrideSettings = true;
    bool isScheduledThisSession = false;
};
