#pragma once
#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"

#include <optional>

class Text;

// Counts down a discount on the first day: "23 : 59 : 59". Then it is gone.
class DiscountOfferTimerBanner : public Component {
public:
    bool IsCollect() const { return TimeLeft() <= Clock::Ticks::zero(); } // the day is over
    void SetActive(bool active);
    void StartTimer();

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Frame() override;

private:
    Clock::Ticks TimeLeft() const { return end - Clock::UtcNow(); }
    void SwitchTimer(bool isOn);

    Ref<Text> timerLabel;
    Clock::Utc end;
    bool isTimerOn = false;
    std::optional<long> shownSeconds;
};
