/*
 * Keeps a note in memory with its own title, body and payload. The settings are held by shared
 * pointer: a change made inside them reaches all who hold them, while SetSettings exchanges the
 * pointer for this note alone.
 */
#pragma once
#include "game/social/reminders/notes/ILocalNotification.h"

#include <utility>

class LocalNotification : public ILocalNotification {
public:
    LocalNotification(std::string title, std::string body, Payload data, SharedSettings settings)
        : title(std::move(title)),
          body(std::move(body)),
          data(std::move(data)),
          settings(std::move(settings)) {}

    // The same note, with title and body in the player's language instead of their keys.
    static LocalNotification Localized(const ILocalNotification& notification);

    const std::string& Title() const override { return title; }
    const std::string& Body() const override { return body; }
    const Payload& Data() const override { return data; }
    // May be null, as a note asset without settings passes on an empty pointer.
    SharedSettings Settings() const override { return settings; }
    void SetSettings(SharedSettings newSettings) override { settings = std::move(newSettings); }

private:
    std::string title;
    std::string body;
    Payload data;
    SharedSettings settings;
};
