/*
 * Makes a group of processors act as a single one: priority, applicability and handling are all
 * answered by an inner handler. Enabling the component registers the listed processors there, and
 * disabling it removes them.
 */
#pragma once
#include "engine/scene/Component.h"
#include "game/social/online/processors/ScriptableProcessor.h"
#include "game/social/online/pushes/NotificationHandler.h"

// A handler of a scene's own. Its processors take messages as long as it is active.
template<class T>
class NotificationHandlerComponent : public Component, public INotificationProcessor {
public:
    NotificationHandler& Handler() { return *internalHandler; }

    int Priority() const override { return internalHandler->Priority(); }
    bool IsApplicable(const INotification& notification) const override {
        return internalHandler->IsApplicable(notification);
    }
    // The inner handler decides which of the registered processors gets the message; nothing is
    // filtered here.
    void Handle(const INotification& notification) override { internalHandler->Handle(notification); }

    void Fields(FieldList& f) override { f("handlers", handlers); }

protected:
    void Enabled() override {
        for (const Ref<T>& handler : handlers) internalHandler->Register(*handler);
    }
    // Goes through the same list as Enabled, so that enabling again does not register a processor
    // twice.
    void Disabled() override {
        for (const Ref<T>& handler : handlers) internalHandler->Unregister(*handler);
    }

private:
    std::vector<Ref<T>> handlers;
    Own<NotificationHandler> internalHandler = Make<NotificationHandler>();
};

class SerializableProcessorController : public NotificationHandlerComponent<ScriptableProcessor> {};
