/*
 * Turns a payload into one JSON object and back, a member for each entry. If the parsed members
 * hold a name twice, the later value stays.
 */
#include "game/shelf/social/reminders/notes/NotificationDataHelper.h"

#include "engine/text/Json.h"

std::string NotificationDataHelper::ToString(const INotification::Payload& data) {
    Json text;
    for (const auto& [key, value] : data) text.Add(key, value);
    return text.Print();
}

INotification::Payload NotificationDataHelper::FromString(std::string_view text) {
    INotification::Payload data;
    const Json json = Json::Parse(text);
    for (const Json::Member& pair : json.Members()) data[pair.name] = pair.value.Text();
    return data;
}
