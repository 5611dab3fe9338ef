/*
 * Sets an end time on creation, from the present time plus the length that the promotions give,
 * and prints what is left as it changes. Each frame also matches the label to whether time is
 * left, which overrides StartTimer once the time is over.
 */
#include "game/shelf/store/offers/DiscountOfferTimerBanner.h"

#include "engine/text/Log.h"
#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/services/Services.h"

void DiscountOfferTimerBanner::Fields(FieldList& f) {
    f("timerLabel", timerLabel);
}

void DiscountOfferTimerBanner::Created() {
    end = Clock::UtcNow() + Services::Get<IDataService>()->Promotions().DiscountOfferTimer();
    SwitchTimer(!IsCollect());
}

void DiscountOfferTimerBanner::SetActive(bool active) {
    Log::Info("DiscountOfferTimerBanner SetActive {}", active ? "True" : "False");
    Object().SetActive(active);
}

void DiscountOfferTimerBanner::StartTimer() {
    SwitchTimer(true);
}

void DiscountOfferTimerBanner::SwitchTimer(bool isOn) {
    isTimerOn = isOn;
    timerLabel->Object().SetActive(isOn);
}

void DiscountOfferTimerBanner::Frame() {
    const bool isOver = IsCollect();
    // Equal values mean that the label is wrong: on though the time is over, or off though some is
    // left.
    if (isTimerOn == isOver) SwitchTimer(!isOver);
    const long seconds = std::chrono::duration_cast<std::chrono::seconds>(TimeLeft()).count();
    // Prints once for each new second. shownSeconds starts empty, so the first value is printed
    // too.
    if (isOver || seconds == shownSeconds) return;
    shownSeconds = seconds;
    // 86399 seconds give "23 : 59 : 59". Hours do not wrap at 24.
    timerLabel->Print("{:02} : {:02} : {:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}
