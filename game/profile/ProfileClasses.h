#pragma once

// Lets templates name the components of players' profiles.
void AddProfileClasses();
