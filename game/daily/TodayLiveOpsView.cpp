/*
 * Fills the window from its view model and starts a routine that keeps the remaining time up to
 * date. The time left is turned into a fixed end once, and each step measures against the clock
 * instead of counting down a number, so a pause does not make it wrong.
 */
#include "game/daily/TodayLiveOpsView.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

#include <date/date.h>

namespace {

std::chrono::seconds TimeUntil(Clock::Utc end) {
    // Rounded up: with 0.4 seconds left it still gives 1, and 0 comes only when the end is
    // reached.
    return std::chrono::ceil<std::chrono::seconds>(end - Clock::UtcNow());
}

// Without days. Once the bonus has ended, it is the time since then.
std::string PrintTime(std::chrono::seconds time) {
    // 25 hours are 90000 seconds, which leaves 3600 and prints 01:00:00; 5 seconds after the end
    // it prints 00:00:05.
    return date::format("%T", std::chrono::abs(time) % std::chrono::days(1));
}

}

void TodayLiveOpsView::Fields(FieldList& f) {
    Window::Fields(f);
    f("txtSpecialEvent", txtSpecialEvent);
    f("txtForALimitedTime", txtForALimitedTime);
    f("txtBonusValue", txtBonusValue);
    f("txtEveryMatch", txtEveryMatch);
    f("txtEventEndsIn", txtEventEndsIn);
    f("bttnClose", bttnClose);
    f("picture", picture);
    f("around", around);
}

void TodayLiveOpsView::OnCreate(const Bundle& bundle) {
    const auto viewModel = bundle.Get<TodayLiveOpsViewModel>("viewModel");
    txtSpecialEvent->text = viewModel->TxtSpecialEvent();
    txtForALimitedTime->text = viewModel->TxtForALimitedTime();
    txtBonusValue->text = viewModel->TxtBonusValue();
    txtEveryMatch->text = viewModel->TxtEveryMatch();
    const LiveOpsKeys::Bonus& bonus = LiveOpsKeys::Of(viewModel->Type());
    picture->picture = Picture::Load(bonus.picture);
    for (const Ref<Image>& image : around) image->picture = Picture::Load(bonus.around);
    bttnClose->OnClick.Add(this, &TodayLiveOpsView::Close);
    // Opened at 21:00 with three hours left, the end is 00:00. The text is passed by value, since
    // the routine runs on after OnCreate.
    Start(CountDown(viewModel->EventEndsAtKey(), Clock::UtcNow() + viewModel->Timer()));
}

// Also while the phone is in a pocket.
Routine TodayLiveOpsView::CountDown(std::string text, Clock::Utc end) {
    while (true) {
        const std::chrono::seconds left = TimeUntil(end);
        txtEventEndsIn->text = StringExtensions::Format(text, {PrintTime(left)});
        // Wakes only when the rounded second changes, so the text is not formatted anew in each
        // frame.
        co_await While([=] { return TimeUntil(end) == left; });
    }
}
