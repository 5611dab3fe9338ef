#pragma once

// Lets templates name the components of a match.
void AddMatchClasses();
