#pragma once

// Lets templates name the components of the table and the room around it.
void AddSceneryClasses();
