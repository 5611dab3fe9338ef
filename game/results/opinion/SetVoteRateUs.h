#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <string>
#include <vector>

class Button;
class Text;

// The stars that a player can give the game.
class SetVoteRateUs : public Component {
public:
    Event<int> OnGoodRate; // so many stars
    Event<int> OnBadRate;

    void Initialize(const std::string& bestStarTextValue); // says what all of them mean
    void ClickRateButton(int starsCount);
    void ClickVoteButton();

    void Fields(FieldList& f) override;

private:
    std::vector<Ref<SceneObject>> rateStarsList;
    Ref<Text> bestStarText;
    Ref<Button> voteButton;
    int rateIndex = 0; // the stars that are chosen
};
