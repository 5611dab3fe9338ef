#pragma once
#include <string>

// How long it takes to keep a value on this device, as a line for the benchmark's report.
std::string MeasureStore();
