/*
 * Finds the texts of the counters by name, writes the sum of the open ends and switches counters
 * on and off. Created() must have run before ShowBoardPoints(), which uses what it found.
 */
#include "game/match/hud/GameInfoUI.h"

#include "engine/ui/Text.h"
#include "game/ui/theme/BoardCountAnimation.h"

#include <utility>

void GameInfoUI::Created() {
    const auto number = [this](std::string_view name) {
        return Object().Find(name)->Find("number")->Get<Text>();
    };
    BoneyardCount = number("boneyard");
    BoardCount = number("table");
    PrizeValue = number("prize");
    RoundNumber = number("round");
    BoardCountAnimation = Object().GetDown<::BoardCountAnimation>(true);
}

void GameInfoUI::ShowBoardPoints(int sum) {
    BoardCount->Print("{}", sum);
    BoardCountAnimation->Object().Get<Text>()->Print("{}", sum);
    BoardCountAnimation->StartBoardPointsAnimation();
}

// The first one that is shown has no line before it.
void GameInfoUI::Show(const Ref<Text>& number, bool isShown) {
    // The text lies inside its counter, so the parent is switched.
    number->Object().Parent()->SetActive(isShown);
    bool isFirst = true;
    for (SceneObject* const count : Object().Children()) {
        // Hidden counters don't use up isFirst: if the first of three is hidden, the second goes
        // without a line and the third has one.
        if (count->IsActive()) count->Find("line")->SetActive(!std::exchange(isFirst, false));
    }
}
