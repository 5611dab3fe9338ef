#pragma once

// Lets templates name the components of the leaderboards.
void AddRatingsClasses();
