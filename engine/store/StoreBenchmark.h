#pragma once

// How long it takes to keep a value on this device, in the median of many.
double MicrosecondsToKeepValue();
