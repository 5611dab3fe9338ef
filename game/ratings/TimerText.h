#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"

#include <chrono>
#include <string>

class Text;

namespace date {
class time_zone;
}

// How long the leaders of today can still be caught up with: until midnight in New York.
class TimerText : public Component {
public:
    static constexpr const char* DefaultTimeZoneKey = "Eastern Standard Time"; // as some systems call it
    static constexpr const char* AlternativeTimeZoneKey = "America/New_York";

    Event<> OnNewDay;

    void Show(bool isActive);
    std::string GetTime() const; // "05:07:09"

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Frame() override;

private:
    std::chrono::local_days Today() const;

    Ref<Text> text;
    bool isActive = true;
    std::chrono::local_days day{};
    const date::time_zone* zone = nullptr; // none if the system knows neither name
};
