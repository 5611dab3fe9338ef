#pragma once

// Lets templates name the components of the free chips and the small games.
void AddMiniGamesClasses();
