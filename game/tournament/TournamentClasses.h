#pragma once

// Lets templates name the components of the tournaments.
void AddTournamentClasses();
