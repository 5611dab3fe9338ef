#pragma once

// Lets templates name the components of what is counted.
void AddAnalyticsClasses();
