#pragma once
#include "engine/ui/Button.h"
#include "game/analytics/AnalyticsManager.h"

// Counts the new players who see the portraits, and those who go on from there.
class AnalyticsRegistrationHelper : public Component {
public:
    void Fields(FieldList& f) override { f("button", button); }

protected:
    void Created() override { button->OnClick.Add(this, &AnalyticsRegistrationHelper::Count); }
    void Started() override { AnalyticsManager::SendRegistrationView(); }

private:
    void Count() { AnalyticsManager::SendRegistrationAction(); }

    Ref<Button> button;
};
