/*
 * Lights as many stars as were tapped and, on the vote, raises one of two events with their
 * number. The player can change his mind until then, as ClickVoteButton reads only the last
 * choice.
 */
#include "game/results/opinion/SetVoteRateUs.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace {

constexpr int minimalTopRated = 4;
constexpr float opacityOfOther = 0.25f; // stars, which are not given

}

void SetVoteRateUs::Fields(FieldList& f) {
    f("rateStarsList", rateStarsList);
    f("bestStarText", bestStarText);
    f("voteButton", voteButton);
    f.Action("ClickRateButton", &SetVoteRateUs::ClickRateButton);
}

void SetVoteRateUs::Initialize(const std::string& bestStarTextValue) {
    bestStarText->text = bestStarTextValue;
    // No stars yet: all are dimmed, and the vote button stays locked until one is tapped.
    ClickRateButton(0);
}

void SetVoteRateUs::ClickRateButton(int starsCount) {
    rateIndex = starsCount;
    voteButton->isInteractable = starsCount > 0;
    for (int i = 0; i < static_cast<int>(rateStarsList.size()); ++i) {
        const Ref<Image> image = rateStarsList[static_cast<std::size_t>(i)]->GetDown<Image>(true);
        image->color = image->color.WithAlpha(i < starsCount ? 1 : opacityOfOther);
    }
}

// A 4 goes to OnGoodRate, a 3 to OnBadRate.
void SetVoteRateUs::ClickVoteButton() {
    (rateIndex >= minimalTopRated ? OnGoodRate : OnBadRate).Raise(rateIndex);
}
