#pragma once

// Lets templates name the components of the day's missions and its bonus.
void AddDailyClasses();
