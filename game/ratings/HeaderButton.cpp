/*
 * Lets the player choose a rating and shows which one is chosen. A click only tells the
 * leaderboard; the look changes when ShowChosen is called.
 */
#include "game/ratings/HeaderButton.h"

#include "engine/scene/Tween.h"
#include "engine/ui/Motion.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Text.h"
#include "game/ratings/LeaderboardsWindowBehavior.h"

void HeaderButton::Fields(FieldList& f) {
    ButtonBase::Fields(f);
    f("leaderBoard", leaderBoard);
    f("ratingType", ratingType);
    f("plate", plate);
    f("label", label);
    f("chosenInk", chosenInk);
    f("otherInk", otherInk);
}

void HeaderButton::Click() {
    leaderBoard->ChangePanel(ratingType);
}

void HeaderButton::ShowChosen(RatingType chosen) {
    // The button that loses the choice must be told as well: its plate fades to an alpha of 0
    // while its label takes the other ink.
    const bool isChosen = chosen == ratingType;
    Tween::Field(*plate, &Panel::color, Color().WithAlpha(isChosen ? 1 : 0), Motion::toggleSeconds);
    Tween::Field(*label, &Text::color, isChosen ? chosenInk : otherInk, Motion::toggleSeconds);
}
