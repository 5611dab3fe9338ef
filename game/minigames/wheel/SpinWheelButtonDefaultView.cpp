/*
 * Shows either a running countdown or the text that the free spin is available. Both the button
 * and each update of the profile go through Activate, which ends the old countdown and decides
 * anew from the player's data. While the view is inactive, an update just leaves the countdown
 * stopped.
 */
#include "game/minigames/wheel/SpinWheelButtonDefaultView.h"

#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"

#include <algorithm>
#include <chrono>

namespace {

// None left: the server will tell of the next token.
int SecondsLeft() {
    const Clock::Ticks left = Services::Get<IDataService>()->User().TimeToNextFreeToken();
    // Rounded up, so 0.2 seconds left still count as 1, and 0 means that the time is really over.
    // An overdue time is raised to 0.
    return static_cast<int>(std::chrono::ceil<std::chrono::seconds>(std::max(left, Clock::Ticks(0))).count());
}

}

void SpinWheelButtonDefaultView::Fields(FieldList& f) {
    f("counterText", counterText);
    f("freeSpinSubTitleGo", freeSpinSubTitleGo);
    f("availableTextGo", availableTextGo);
}

void SpinWheelButtonDefaultView::Created() {
    Services::Get<IDataService>()->User().OnUpdated.Add(this, &SpinWheelButtonDefaultView::TakeProfile);
}

void SpinWheelButtonDefaultView::Activate(bool isNow) {
    isActive = isNow;
    Stop(counter);
    if (!isActive) return;
    ShowCounter(!IsThere());
    if (!IsThere()) counter = Start(CountDown());
}

bool SpinWheelButtonDefaultView::IsThere() {
    // A time that has run out counts as a token, even before the profile shows one.
    return Services::Get<IDataService>()->User().freeToken || SecondsLeft() == 0;
}

Routine SpinWheelButtonDefaultView::CountDown() {
    for (; !IsThere(); co_await Seconds(1)) {
        const int seconds = SecondsLeft();
        // 3725 seconds give 3725 / 3600 = 1, 62 % 60 = 2 and 3725 % 60 = 5, shown as 01:02:05.
        counterText->Print("{:02}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
    }
    // If the loop ended by time and not by a token, the profile is behind and has to be fetched.
    if (!Services::Get<IDataService>()->User().freeToken) Services::Get<NetworkService>()->UpdateProfile();
    ShowCounter(false);
}

void SpinWheelButtonDefaultView::ShowCounter(bool isCounting) const {
    counterText->Object().SetActive(isCounting);
    freeSpinSubTitleGo->SetActive(isCounting);
    availableTextGo->SetActive(!isCounting);
}
