#pragma once
#include "game/bots/Difficulty.h"
#include "game/bots/Turn.h"

#include <optional>

class MatchData;

// A bot that thinks ahead: it tries what every seat could lay in the next turns. It decides for whoever is to
// move, and when no tile fits, it draws or passes as other bots do.
class NewBotAdapter {
public:
    NewBotAdapter(Difficulty difficulty, int winPoints) : difficulty(difficulty), winPoints(winPoints) {}

    // Tiles that it draws change hands at once.
    std::optional<Turn> MakeMove(MatchData& match) const;

private:
    std::optional<TableBoneDescription> ChooseMove(MatchData& match) const;

    Difficulty difficulty;
    int winPoints;
};
