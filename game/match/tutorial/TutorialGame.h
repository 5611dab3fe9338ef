#pragma once
#include "engine/scene/Component.h"
#include "game/table/Bone.h"

#include <string_view>

class IDataService;
class MatchData;
class SimpleBone;

// The first match, in which the opponent explains each step. The deal is always the same, and with it all
// moves up to the last one: he lays his tiles in the order in which he got them, and the boneyard gives the
// player what the next lesson needs. His phrases speak of what then lies on the table.
//
// It sits beside the match's Level, and goes when the match is over.
class TutorialGame : public Component {
public:
    static inline bool hasHaltedGame = false; // with a phrase, until the player has tapped

    int turnNumber = 0;   // the opponent's turns so far
    int phraseNumber = 0; // of the phrase that comes next

    void Deal(MatchData& match) const;

    // --- What happens at the table

    Routine Welcome();                    // before the first turn, until the player has tapped
    void NextMove();                      // the opponent's turn has begun
    Routine ExplainMove(int mover);       // once it is counted
    void SwapBoneyard(SimpleBone& drawn); // before the player gets it
    bool Refuses(const Bone& bone);       // there is a better move, and he says so
    Routine Finish();                     // and on to a real opponent

    // --- What he says. A phrase with a pause halts the game until the player has tapped.

    void NextPhrase(bool pause);
    void GoodMovePhrase();
    void WrongMovePhrase();
    void TimerOutPhrase();

protected:
    void Created() override;
    void Destroyed() override;

private:
    void Say(std::string_view phrase, bool block, bool forever);
    void GoOn();

    Ref<IDataService> dataService;
    int boneyardStep = 1;
};
