/*
 * Ties the names used in settings files to the members. Both looks write into the same list, so
 * their names must differ from each other, as with "id" and "identifier"; the trigger has a name
 * of its own.
 */
#include "game/social/reminders/notes/NotificationSettings.h"

void AndroidLook::Fields(FieldList& f) {
    f("id", Id);
    f("channelId", ChannelId);
    f("groupAlertBehaviour", GroupAlertBehaviour);
    f("groupSummary", GroupSummary);
    f("group", Group);
    f("usesStopwatch", UsesStopwatch);
    f("shouldAutoCancel", ShouldAutoCancel);
    f("number", Number);
    f("sortKey", SortKey);
    f("color", Color);
    f("style", Style);
    f("smallIcon", SmallIcon);
    f("largeIcon", LargeIcon);
}

void IosLook::Fields(FieldList& f) {
    f("identifier", Identifier);
    f("subtitle", Subtitle);
    f("showInForeground", ShowInForeground);
    // Shorter than the member's name. Files go by this string, so it must stay even if the member
    // is renamed.
    f("presentationOption", ForegroundPresentationOption);
    f("badge", Badge);
}

void NotificationSettings::Fields(FieldList& f) {
    android.Fields(f);
    ios.Fields(f);
    f("trigger", trigger);
}
