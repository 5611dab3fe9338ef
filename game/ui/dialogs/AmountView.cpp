/*
 * Shows an amount and can count it up from 0. Show has to come before CountUp, which takes both
 * the goal and the width from it.
 */
#include "game/ui/dialogs/AmountView.h"

#include "engine/ui/FitContent.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/ui/TextUtility.h"

namespace {

constexpr float secondsToCount = 0.6f;

}

void AmountView::Fields(FieldList& f) {
    f("icon", icon);
    f("number", number);
    f.Action("CountUp", &AmountView::CountUp);
}

void AmountView::Show(std::uint64_t newAmount) {
    amount = newAmount;
    TextUtility::SetText(*number, AmountHelper::GetFullText(amount));
    // An amount of 0 hides the whole object, and a later one above 0 brings it back.
    Object().SetActive(amount > 0);
}

void AmountView::Show(std::uint64_t newAmount, Ref<Picture> currency) {
    icon->picture = currency;
    Show(newAmount);
}

// In the room that it will need.
void AmountView::CountUp() {
    // Measured while the full text still stands there, so that the layout doesn't grow with the
    // digits.
    if (const Ref<FitContent> fit = number->Object().Get<FitContent>())
        fit->minimum.x = number->ContentWidth();
    number->text = "0";
    TextUtility::DoChangeValues(*number, amount, secondsToCount);
}
