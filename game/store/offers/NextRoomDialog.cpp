/*
 * Shows the next room with its pack of chips and, if asked to, a countdown that closes the dialog.
 * InitializeTimer has to come after Initialize, which hides the clock.
 */
#include "game/store/offers/NextRoomDialog.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Text.h"
#include "game/store/offers/NextRoomView.h"
#include "game/ui/dialogs/AmountView.h"
#include "game/ui/dialogs/RoomField.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

constexpr int secondsInMinute = 60;

}

void NextRoomDialog::Fields(FieldList& f) {
    BundleDialog::Fields(f);
    f("room", room);
    f("chipsAmountText", chipsAmountText);
    f("chipsText", chipsText);
    f("clock", clock);
    f("timerText", timerText);
}

void NextRoomDialog::Initialize(const NextRoomView& viewData) {
    const LocalizationService& texts = *LocalizationService::I;
    UniversalDialog::Initialize({.header = texts.GetString("label_next_room")});
    room->Show(viewData.room);
    chipsAmountText->Show(viewData.productView.chipsAmount);
    chipsText->text = texts.GetString("special_offer_text", viewData.productView.chipsMultiplier);
    clock->SetActive(false);
}

void NextRoomDialog::InitializeTimer(int timerSecondsLeft) {
    clock->SetActive(true);
    Start(CountingRoutine(timerSecondsLeft));
}

Routine NextRoomDialog::CountingRoutine(int secondsLeft) {
    // Counted against a fixed end, so slow or uneven frames do not lengthen the offer.
    const double end = Clock::RealTime() + secondsLeft;
    while (secondsLeft > 0) {
        UpdateTimerText(secondsLeft);
        co_await NextFrame();
        // The fraction is cut off: 9.98 seconds count as 9, and the loop ends once less than a
        // whole second is left. A start at 0 or below skips the loop and closes at once.
        secondsLeft = static_cast<int>(end - Clock::RealTime());
    }
    // Time running out is not a press of the button, so OnClosePressed is not called.
    CloseSilently();
}

void NextRoomDialog::UpdateTimerText(int seconds) {
    // 754 seconds give 12 minutes and 34 seconds, printed as 00:12:34. The hours are fixed text.
    timerText->Print("00:{:02}:{:02}", seconds / secondsInMinute, seconds % secondsInMinute);
}
