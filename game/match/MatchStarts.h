#pragma once
#include "engine/scene/Host.h"

class IDataService;
class NetworkService;

// Matches to which a player does not come from the menu: another one at the same table, and those of a
// tournament. What he sees of it goes on while the server's next messages come.
class MatchStarts : public Host {
public:
    MatchStarts(NetworkService& network, Ref<IDataService> dataService);

    void StartTournamentMatch() { Start(BeginTournamentMatch()); }
    void StartRevengeMatch() { Start(BeginRevengeMatch()); }
    void ShowTournamentInfo() { Start(OpenTournamentInfo()); }
    void ShowTournamentScreenInMenu() { Start(ShowTournamentWin()); }

private:
    void ShowTournament(bool hasWon);

    Routine BeginTournamentMatch();
    Routine BeginRevengeMatch();
    Routine OpenTournamentInfo();
    Routine ShowTournamentWin();

    NetworkService& network;
    const Ref<IDataService> dataService;
};
