/*
 * Registers the component classes of the tournament screens under the strings that templates use.
 * The string does not follow the type: a class renamed in C++ is still found by existing templates
 * as long as its string here stays.
 */
#include "game/tournament/TournamentClasses.h"

#include "engine/scene/Classes.h"
#include "game/tournament/TournamentBigBlockGrid.h"
#include "game/tournament/TournamentConnectLine.h"
#include "game/tournament/TournamentDataButton.h"
#include "game/tournament/TournamentInfoPage.h"
#include "game/tournament/TournamentInfoPageCouple.h"
#include "game/tournament/TournamentPlayerUI.h"

void AddTournamentClasses() {
    Classes::Add<TournamentBigBlockGrid>("TournamentBigBlockGrid");
    Classes::Add<TournamentConnectLine>("TournamentConnectLine");
    Classes::Add<TournamentDataButton>("TournamentDataButton");
    Classes::Add<TournamentInfoPage>("TournamentInfoPage");
    Classes::Add<TournamentInfoPageCouple>("TournamentInfoPageCouple");
    Classes::Add<TournamentPlayerUI>("TournamentPlayerUI");
}
