#pragma once

// Lets templates name the components of advertising and analytics.
void AddAnalyticsClasses();
