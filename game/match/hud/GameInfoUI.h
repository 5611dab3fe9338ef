#pragma once
#include "engine/scene/Component.h"

class BoardCountAnimation;
class Text;

// The counters: what is left in the boneyard, what the open ends add up to, what the match is for, and the
// round.
class GameInfoUI : public Component {
public:
    Ref<Text> BoneyardCount;
    Ref<Text> BoardCount;
    Ref<::BoardCountAnimation> BoardCountAnimation; // the same number, as it comes
    Ref<Text> PrizeValue;
    Ref<Text> RoundNumber;

    void ShowBoardPoints(int sum); // which jumps out at the player
    void Show(const Ref<Text>& number, bool isShown);

protected:
    void Created() override;
};
