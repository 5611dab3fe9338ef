/*
 * Holds a list of actions with two chances each for one difficulty, and lists these fields by
 * name. AILogic takes just the Difficulty from it; the chance that StrategyHelper draws against is
 * the one in Settings.
 */
#pragma once
#include "engine/scene/Fields.h"
#include "game/data/rooms/Difficulty.h"

#include <vector>

enum class AiActionType : int { None, Score, Block, Variety, Spinner };

struct AiLogicActionData {
    AiActionType Type = AiActionType::Score;
    float chanceToMissAction = 0.4f;
    float chanceToMissGoodAction = 0.4f;

    void Fields(FieldList& f) {
        f("Type", Type);
        f("chanceToMissAction", chanceToMissAction);
        f("chanceToMissGoodAction", chanceToMissGoodAction);
    }
};

// What the table's scene says of the bots of one strength.
struct AiLogicSetting {
    ::Difficulty Difficulty = ::Difficulty::Easy;
    std::vector<AiLogicActionData> Actions;

    void Fields(FieldList& f) {
        f("Difficulty", Difficulty);
        f("Actions", Actions);
    }
};
