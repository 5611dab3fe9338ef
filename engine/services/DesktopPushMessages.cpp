/*
 * Turns JSON text into a PushMessage and hands it to OnMessage's handlers in a later frame.
 */
#include "engine/services/DesktopPushMessages.h"

#include "engine/text/Json.h"

void DesktopPushMessages::Deliver(const std::string& text) {
    const Json json = Json::Parse(text);
    if (json.IsMissing()) return;
    PushMessage message{.title = json["title"].Text(), .body = json["body"].Text()};
    for (const auto& [name, value] : json["data"].Members()) {
        // Handlers get only strings, so other values travel as printed JSON.
        message.data[name] = value.IsText() ? value.Text() : value.Print();
    }
    Send(message);
}
