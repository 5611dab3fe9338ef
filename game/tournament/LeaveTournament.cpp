/*
 * Tells the server that the player leaves and ends the match's start configuration, but only while
 * the room is a tournament's. What is remembered of the tournament is cleared in either case, at
 * the open table only if there is one.
 */
#include "game/tournament/LeaveTournament.h"

#include "game/data/IDataService.h"
#include "game/data/TournamentData.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/table/MatchStartConfig.h"
#include "game/table/OpenTable.h"

void LeaveTournament() {
    IDataService& data = *Services::Get<IDataService>();
    NetworkService& network = *Services::Get<NetworkService>();
    if (data.Room().isTournament) {
        network.LeaveGameFromTournamentWindow();
        MatchStartConfig::End(data);
    }
    data.Tournament().Reset();
    network.winTournament = false;
    if (const Ref<OpenTable> table = OpenTable::Present()) table->CurrentTournamentTablesState.reset();
}
