#pragma once

// Lets templates name the components of advertising.
void AddAdsClasses();
