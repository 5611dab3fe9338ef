#pragma once

class Report;

// How long the slowest frame takes while a heavy window of the menu comes and goes, for the first time and
// again after a minute.
void MeasureWindows(Report& report);
