/*
 * A message that owns its texts and data; the references it hands out last only as long as it
 * does.
 */
#pragma once
#include "game/social/online/pushes/INotification.h"

#include <utility>

class Notification : public INotification {
public:
    Notification() = default;
    /* Within the parentheses the names mean the parameters, which are moved into the members. */
    Notification(std::string title, std::string body, Payload data)
        : title(std::move(title)),
          body(std::move(body)),
          data(std::move(data)) {}

    const std::string& Title() const override { return title; }
    const std::string& Body() const override { return body; }
    const Payload& Data() const override { return data; }

private:
    std::string title;
    std::string body;
    Payload data;
};
