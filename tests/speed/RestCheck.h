#pragma once

class Report;

// What the game still does while nobody touches it: in the menu, and at a table of four while the player
// thinks. Both begin where nothing has been loaded yet.
void MeasureMenuAtRest(Report& report);
void MeasureTurnAtRest(Report& report);
