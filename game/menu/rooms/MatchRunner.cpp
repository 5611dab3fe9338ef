/*
 * Starts a match from the last one's configuration by way of PlayAgain, after logging who asked.
 * The button component hooks itself up on creation and needs its button field filled by then.
 */
#include "game/menu/rooms/MatchRunner.h"

#include "engine/text/Log.h"
#include "engine/ui/Button.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/services/Services.h"
#include "game/table/MatchStartConfig.h"

void MatchRunner::RunDrawOrBlock(std::string_view from) {
    Log::Info("Run Draw or block {}", from);
    MainManager::StartMatch(MatchStartConfig::Last(*Services::Get<IDataService>()).PlayAgain());
}

void MatchRunnerButton::Fields(FieldList& f) {
    f("button", button);
}

void MatchRunnerButton::Created() {
    button->OnClick.Add(this, &MatchRunnerButton::RunMatchDraw);
}
