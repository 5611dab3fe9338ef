#include "game/data/Situation.h"

#include "game/table/OpenTable.h"

bool Situation::IsGameState() {
    return OpenTable::Present() || state == GameState::Game || state == GameState::MatchMaking ||
           state == GameState::Victory || state == GameState::None;
}
