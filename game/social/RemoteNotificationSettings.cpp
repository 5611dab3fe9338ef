/*
 * Names the fields of a reminder and of its key and value pairs for a field list. The names are
 * texts of their own, so renaming a member does not change them.
 */
#include "game/social/RemoteNotificationSettings.h"

void RemoteNotificationSettings::Property::Fields(FieldList& f) {
    f("key", key);
    f("value", value);
}

void RemoteNotificationSettings::Fields(FieldList& f) {
    f("title", title);
    f("body", body);
    f("interval", interval);
    f("triggerOnLoseFocus", triggerOnLoseFocus);
    f("triggerAfterFirstMatch", triggerAfterFirstMatch);
    f("triggerAfterTutorial", triggerAfterTutorial);
    f("chainWithPrevious", chainWithPrevious);
    f("data", data);
}
