/*
 * Gives the Android and iOS settings interfaces a concrete form. The base classes hold a look and
 * a trigger, hand both out by reference and list them as fields; the wrappers add a remote flag
 * that their user sets directly.
 */
#pragma once
#include "game/social/reminders/notes/INotificationSettings.h"

#include <optional>

// Settings for one kind of phone alone, and as such a phone tells them of a note that it has.

class SerializableAndroidNotificationSettings : public IAndroidNotificationSettings {
public:
    ::NotificationId NotificationId() const override { return ::NotificationId(android.Id); }
    // Hands out the member itself, so changes by the caller stay in these settings. The reference
    // must not outlive the object.
    NotificationTrigger& Trigger() override { return trigger; }
    AndroidLook& Android() override { return android; }

    void Fields(FieldList& f) {
        // The look adds its fields to the same list, so they stand beside the trigger and not
        // under a name of their own.
        android.Fields(f);
        f("trigger", trigger);
    }

private:
    AndroidLook android;
    NotificationTrigger trigger;
};

class AndroidNotificationSettingsWrapper : public SerializableAndroidNotificationSettings {
public:
    bool isRemote = false;
    std::optional<Clock::Ticks> RepeatInterval;
    Clock::Local FireTime;

    bool IsRemote() const override { return isRemote; }
};

class SerializableIOSNotificationSettings : public IIosNotificationSettings {
public:
    // Only a starting value: Ios() gives access to the look, so it can be changed later.
    SerializableIOSNotificationSettings() { ios.ForegroundPresentationOption = iOSPresentationOption::Alert; }

    ::NotificationId NotificationId() const override { return ::NotificationId(ios.Identifier); }
    NotificationTrigger& Trigger() override { return trigger; }
    IosLook& Ios() override { return ios; }

    void Fields(FieldList& f) {
        ios.Fields(f);
        f("trigger", trigger);
    }

private:
    IosLook ios;
    NotificationTrigger trigger;
};

class iOSNotificationSettingsWrapper : public SerializableIOSNotificationSettings {
public:
    bool isRemote = false;

    bool IsRemote() const override { return isRemote; }
};
