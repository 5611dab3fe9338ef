#include "game/match/hud/GameInfoUI.h"

#include "engine/scene/Tween.h"
#include "engine/ui/Text.h"

#include <utility>

namespace {

constexpr float jumpSize = 0.25f;
constexpr float jumpSeconds = 0.4f;

}

void GameInfoUI::Created() {
    const auto number = [this](std::string_view name) { return Object().Find(name)->Find("number")->Get<Text>(); };
    BoneyardCount = number("boneyard");
    BoardCount = number("table");
    PrizeValue = number("prize");
    RoundNumber = number("round");
}

void GameInfoUI::ShowBoardPoints(int sum) {
    BoardCount->Print("{}", sum);
    SceneObject& label = BoardCount->Object();
    Tween::StopAll(label);
    label.SetScale(1);
    Tween::PunchScale(label, glm::vec3(jumpSize), jumpSeconds, 1);
}

// The first one that is shown has no line before it.
void GameInfoUI::Show(const Ref<Text>& number, bool isShown) {
    number->Object().Parent()->SetActive(isShown);
    bool isFirst = true;
    for (SceneObject* const count : Object().Children()) {
        if (count->IsActive()) count->Find("line")->SetActive(!std::exchange(isFirst, false));
    }
}
