#pragma once
#include "game/basics/events/AnalyticsEventListener.h"

// Hears its events from Open to Close, active or not.
class EventListener : public AnalyticsEventListener {
public:
    void Open() { RegisterListener(); }
    void Close() { UnregisterListener(); }

    // For one that a template may have left out.
    static void OpenListener(const Ref<EventListener>& listener) {
        if (listener) listener->Open();
    }
    static void CloseListener(const Ref<EventListener>& listener) {
        if (listener) listener->Close();
    }

protected:
    void Enabled() override {}
    void Disabled() override {}
};
