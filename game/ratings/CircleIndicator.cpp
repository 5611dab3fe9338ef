/*
 * Shows a mark until its button is first clicked. The click is stored in the preferences as 1, so
 * the mark stays off when it is created again.
 */
#include "game/ratings/CircleIndicator.h"

#include "engine/store/Preferences.h"
#include "engine/ui/Button.h"

void CircleIndicator::Fields(FieldList& f) {
    f("circle", circle);
    f("button", button);
}

void CircleIndicator::Created() {
    button->OnClick.Add(this, &CircleIndicator::TurnOff);
    circle->SetActive(!IsClicked());
}

bool CircleIndicator::IsClicked() {
    return Preferences::Whole(LeaderBoardFirstClickKey) == 1;
}

void CircleIndicator::TurnOff() {
    Preferences::SetWhole(LeaderBoardFirstClickKey, 1);
    circle->SetActive(false);
}
