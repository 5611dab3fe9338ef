#include "server/TournamentState.h"

#include "engine/scene/Fields.h"

void TournamentPlayer::Fields(FieldList& f) {
    f("info", info);
    f("isIn", isIn);
    f("hasCome", hasCome);
}

void TournamentCouple::Fields(FieldList& f) {
    f("top", top);
    f("bottom", bottom);
    f("winner", winner);
}

void TournamentState::Fields(FieldList& f) {
    f("roomId", roomId);
    f("templateId", templateId);
    f("hasBegun", hasBegun);
    f("players", players);
    f("couples", couples);
}
