#pragma once
#include "game/data/rooms/Difficulty.h"
#include "game/table/TableBoneDescription.h"

#include <optional>

class AILogic;
class MatchData;

// A bot that thinks ahead: it tries what every seat could lay in the next turns. It plays for whoever is to
// move.
class NewBotAdapter {
public:
    NewBotAdapter(Difficulty difficulty, int winPoints) : difficulty(difficulty), winPoints(winPoints) {}

    // At the table, where it draws or passes as other bots do.
    void MakeMove() const;

    // Nothing if no tile fits, or if the room's rules don't open the end that it would take.
    std::optional<TableBoneDescription> ChooseMove(MatchData& match) const;

private:
    static AILogic& GetAI(); // who sits there

    Difficulty difficulty;
    int winPoints;
};
