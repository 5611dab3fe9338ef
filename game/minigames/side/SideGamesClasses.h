#pragma once

// Lets templates name the components of the games that a video pays for.
void AddSideGamesClasses();
