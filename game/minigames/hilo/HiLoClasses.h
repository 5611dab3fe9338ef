#pragma once

// Lets templates name the components of Higher or Lower.
void AddHiLoClasses();
