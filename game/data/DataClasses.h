#pragma once

// Lets templates and data assets name the classes of the game's configuration.
void AddDataClasses();
