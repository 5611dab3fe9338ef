#pragma once

// Lets templates name the components of the player's own screen.
void AddPlayerScreenClasses();
