#pragma once
#include "engine/scene/Component.h"

class MatchData;

// The first match, in which each tile has its lesson: the deal is always the same, and the bot lays its tiles in
// the order in which it got them.
class TutorialGame : public Component {
public:
    void Deal(MatchData& match) const;
    void NextMove(); // of the bot
};
