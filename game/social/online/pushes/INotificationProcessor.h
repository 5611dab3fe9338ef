#pragma once
#include "game/social/online/pushes/INotification.h"

// Does what some of the messages ask for.
class INotificationProcessor {
public:
    virtual ~INotificationProcessor() = default;

    virtual int Priority() const = 0; // the highest one is offered a message first
    virtual bool IsApplicable(const INotification& notification) const = 0;
    virtual void Handle(const INotification& notification) = 0;
};
