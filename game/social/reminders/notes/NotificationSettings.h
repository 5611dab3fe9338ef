/*
 * Joins the looks for both platforms and one trigger in a single object. The id comes from the
 * Android look alone, and a negative number there gives one that is not valid.
 */
#pragma once
#include "game/social/reminders/notes/INotificationSettings.h"

// Settings for both kinds of phones.
class NotificationSettings : public IAndroidNotificationSettings, public IIosNotificationSettings {
public:
    ::NotificationId NotificationId() const override { return ::NotificationId(android.Id); }
    NotificationTrigger& Trigger() override { return trigger; }
    AndroidLook& Android() override { return android; }
    IosLook& Ios() override { return ios; }

    void Fields(FieldList& f);

private:
    AndroidLook android;
    IosLook ios;
    NotificationTrigger trigger;
};
