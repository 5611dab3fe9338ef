#pragma once
#include "engine/scene/Component.h"
#include "game/basics/events/AnalyticsEvent.h"

#include <vector>

// Runs its actions when one of its events is raised, as long as it is active.
class AnalyticsEventListener : public Component {
public:
    std::vector<Ref<AnalyticsEvent>> Events;
    Actions Response;

    void OnEventRaised(const std::string& name) { Response.Run(name); }

    void Fields(FieldList& f) override;

protected:
    void Enabled() override { RegisterListener(); }
    void Disabled() override { UnregisterListener(); }

    void RegisterListener();
    void UnregisterListener();
};
