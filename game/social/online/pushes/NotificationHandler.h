/*
 * Offers each message to the registered processors, and only those whose IsApplicable agrees are
 * to take it. The list decides on their order and on whether one or several may have it.
 */
#pragma once
#include "engine/scene/Host.h"
#include "game/social/online/ProcessorList.h"
#include "game/social/online/pushes/INotificationProcessor.h"

#include <limits>

// Brings each message to the processors that take it. It is one itself, so that handlers may nest.
class NotificationHandler : public Host, public INotificationProcessor {
public:
    void Register(INotificationProcessor& processor) { processors.Register(processor); }
    void Unregister(INotificationProcessor& processor) { processors.Unregister(processor); }
    void SetMultiProcessingEnabled(bool enabled) { processors.allowMultiple = enabled; }

    // The top priority puts a nested handler ahead of ordinary processors.
    int Priority() const override { return std::numeric_limits<int>::max(); }
    // True even if none of its own processors wants the message.
    bool IsApplicable(const INotification&) const override { return true; }
    void Handle(const INotification& notification) override {
        processors.Offer(notification, [&notification](const INotificationProcessor& processor) {
            return processor.IsApplicable(notification);
        });
    }

private:
    ProcessorList<INotificationProcessor> processors;
};
