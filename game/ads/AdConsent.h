#pragma once
#include "engine/services/IAdvertising.h"

class ConsentDebugger;

// Once the advertising network knows where the player is: counts what he has answered about his data, and
// lets the statistics go by it.
void ReportAdConsent(ConsentDebugger& consentDebugger, const IAdvertising::Region& region);
