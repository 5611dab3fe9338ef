/*
 * Converts the extra pairs of a notification between the stored list and a map, and names the
 * fields of the stored form.
 */
#include "game/data/config/RemoteNotificationSettings.h"

void RemoteNotificationSettings::SetData(const Payload& payload) {
    // The list is built anew in the map's key order, so any earlier order is lost.
    data.clear();
    for (const auto& [key, value] : payload) data.push_back({key, value});
}

RemoteNotificationSettings::Payload RemoteNotificationSettings::PayloadOf(const std::vector<Property>& data) {
    Payload payload;
    // A key listed twice keeps its last value: a=1 and then a=2 give the single entry a=2.
    for (const Property& property : data) payload[property.key] = property.value;
    return payload;
}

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
